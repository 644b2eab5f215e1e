#include "../support/StagedEngine.h"
#include "zqJewelsVisualizer.h"

#include <gtest/gtest.h>

namespace {
using Board = zqJewelsBoard;

/// Rows as they look, the top one first: 1 to 4 are kinds.
Board boardOf(const std::vector<std::string>& rows)
{
    Board board;
    for (int y = 0; y < Board::Size; ++y)
        for (int x = 0; x < Board::Size; ++x)
            board.put({x, y}, {rows[size_t(Board::Size - 1 - y)][size_t(x)] - '0'});
    return board;
}

void change(Board& board, zqCell cell, const std::function<void(Board::Jewel&)>& change)
{
    Board::Jewel jewel = board.at(cell);
    change(jewel);
    board.put(cell, jewel);
}

/// When the jewels burst, one digit each; '*' is a star and '!' a fire jewel that stays.
std::vector<std::string> stepsOf(const Board& board)
{
    std::vector<std::string> rows;
    for (int y = Board::Size - 1; y >= 0; --y) {
        std::string row;
        for (int x = 0; x < Board::Size; ++x) {
            const Board::Jewel jewel = board.at({x, y});
            row += jewel.untilBurst > 0 ? char('0' + jewel.untilBurst) : jewel.isStar ? '*' : jewel.isFire ? '!' : '.';
        }
        rows.push_back(row);
    }
    return rows;
}

class JewelsEngine : public StagedEngine<zqJewelsVisualizer>
{
public:
    using zqJewelsVisualizer::Choosing, zqJewelsVisualizer::Falling;
    using zqJewelsVisualizer::m_match;

    JewelsEngine()
    {
        togglePlay();
        getReady();
        rest();
    }

    bool hasMusic() const { return m_soundEffects.isLooping(0); }

    void rest()
    {
        for (int i = 0; i < 3000 && isInPlay() && m_match.stage != Choosing; ++i)
            play(0.03);
    }

    void choose(zqCell cell)
    {
        m_match.cursor = cell;
        press(Qt::Key_Space);
        play(0.04);
    }
};
} // namespace

TEST(JewelsBoard, BreakLines)
{
    const struct
    {
        const char* what;
        std::vector<std::string> rows;
        zqCell swapped;
        std::vector<std::string> steps;
        int runs;
    } cases[] = {
        {"none", {"12341", "34123", "12341", "34123", "12341"}, {0, 0}, {".....", ".....", ".....", ".....", "....."},
            0},
        {"three", {"12341", "34123", "12341", "34123", "11141"}, {0, 0}, {".....", ".....", ".....", ".....", "123.."},
            1},
        {"four, with fire where the player helped", {"12341", "34123", "12341", "34223", "11114"}, {2, 0},
            {".....", ".....", ".....", ".....", "12!3."}, 2},
        {"an L, with a star", {"12341", "34123", "12341", "14123", "11142"}, {4, 4},
            {".....", ".....", "2....", "1....", "*23.."}, 2},
        {"five, with a star", {"12341", "34123", "12341", "34223", "11111"}, {4, 4},
            {".....", ".....", ".....", ".....", "12*45"}, 3},
    };
    for (const auto& c : cases) {
        Board board = boardOf(c.rows);
        change(board, c.swapped, [](Board::Jewel& jewel) { jewel.wasSwapped = true; });
        const Board::Match match = board.breakRuns();
        EXPECT_EQ(match.runs, c.runs) << c.what;
        EXPECT_EQ(stepsOf(board), c.steps) << c.what;
    }
}

TEST(JewelsBoard, BlastsSetOffBlasts)
{
    Board board = boardOf({"12341", "34123", "12341", "34223", "11142"});
    change(board, {2, 0}, [](Board::Jewel& jewel) { jewel.isFire = true; });
    change(board, {3, 1}, [](Board::Jewel& jewel) { jewel.isStar = true; });
    const Board::Match match = board.breakRuns();
    EXPECT_EQ(match.bursting, 3 + 4 + 2 + 3)
        << "the line, what is around the fire, and the rest of the star's row and column";
    EXPECT_EQ(match.blasted, 9);
    EXPECT_EQ(match.blasts, 3);
}

TEST(JewelsBoard, FindsEveryMove)
{
    EXPECT_TRUE(boardOf({"12341", "34123", "12341", "34123", "11214"}).hasMove()) << "along the line";
    EXPECT_TRUE(boardOf({"12341", "34123", "12341", "34143", "11214"}).hasMove());
    EXPECT_FALSE(boardOf({"12341", "34123", "12341", "34123", "12341"}).hasMove());
}

TEST(Jewels, FullColumnsAfterEveryFall)
{
    JewelsEngine game;
    zqRandomGenerator::instance()->seed(3);
    int matches = 0;
    for (int i = 0; i < 300; ++i) {
        const int score = game.m_match.score;
        const zqCell cell{zqRandomGenerator::instance()->generate(0, 4), zqRandomGenerator::instance()->generate(0, 4)};
        game.choose(cell);
        game.choose(cell + (i % 2 ? zqCell{cell.x < 2 ? 1 : -1, 0} : zqCell{0, cell.y < 2 ? 1 : -1}));
        game.rest();
        matches += game.m_match.score > score;
        if (game.caption() == "GAME OVER") {
            EXPECT_FALSE(game.m_match.board.hasMove());
            const int last = game.m_match.score;
            game.play(1.6);
            EXPECT_EQ(game.caption(), "SCORE " + std::to_string(last));
            game.togglePlay();
        }
        game.getReady();
        game.rest();
        for (int y = 0; y < Board::Size; ++y)
            for (int x = 0; x < Board::Size; ++x) {
                EXPECT_NE(game.m_match.board.at({x, y}).kind, 0);
                EXPECT_EQ(game.m_match.board.at({x, y}).height, 0);
            }
    }
    EXPECT_GT(matches, 5);
}

TEST(Jewels, PlayMusicAlsoBehindTheTitleAndInAPause)
{
    JewelsEngine game;
    game.togglePlay();
    EXPECT_TRUE(game.hasMusic());
    game.reset();
    EXPECT_TRUE(game.hasMusic());
}

TEST(Jewels, SwapNeighboursForALine)
{
    JewelsEngine game;
    const Board board = boardOf({"12341", "34123", "12341", "34143", "11214"});
    game.m_match.board = board;
    game.m_match.score = 0;
    game.choose({0, 4});
    game.choose({0, 3});
    game.rest();
    EXPECT_EQ(game.m_match.board.at({0, 4}).kind, 1) << "it made no line, and went back";
    EXPECT_EQ(game.m_match.score, 0);

    game.choose({2, 0});
    game.choose({4, 4});
    EXPECT_EQ(game.m_match.selected, (zqCell{4, 4})) << "not a neighbour: the other one is chosen";
    game.choose({4, 4});
    game.choose({2, 0});
    game.choose({3, 0});
    game.play(0.1);
    EXPECT_EQ(game.m_match.score, 50);
}

TEST(Jewels, SpecialJewelsGoOnIntoTheNextLevel)
{
    JewelsEngine game;
    game.m_match.board = boardOf({"12341", "34123", "12341", "34123", "12341"});
    change(game.m_match.board, {2, 2}, [](Board::Jewel& jewel) { jewel.isStar = true; });
    game.m_match.runs = 25;
    game.m_match.stage = JewelsEngine::Falling;
    game.play(0.3);
    EXPECT_EQ(game.caption().substr(0, 5), "SCORE") << "though nothing is left to do on this board";
    game.getReady();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_TRUE(game.m_match.board.at({2, 2}).isStar);
    EXPECT_EQ(game.m_match.board.at({2, 2}).kind, 3);
}
