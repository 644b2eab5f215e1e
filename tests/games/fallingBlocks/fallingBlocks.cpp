#include "../support/StagedEngine.h"
#include "zqFallingBlocksVisualizer.h"

#include <gtest/gtest.h>

template <const zqFallingBlocksRules& Rules> class BlocksRules : public zqFallingBlocksVisualizer
{
public:
    BlocksRules()
        : zqFallingBlocksVisualizer(Rules)
    {
    }
};

template <const zqFallingBlocksRules& Rules> class Blocks : public StagedEngine<BlocksRules<Rules>>
{
public:
    using zqFallingBlocksVisualizer::m_match;

    Blocks()
    {
        this->togglePlay();
        this->getReady();
    }

    /// Fills a row up to a column; the piece can close the rest.
    void fillRow(int row, int columns)
    {
        for (int x = 0; x < columns; ++x)
            m_match.field.put({x, row}, 0xFF0000);
    }

    /// A piece that stands at the right wall and lands at once.
    void dropAtRight(const zqBlockPiece& piece)
    {
        m_match.field.enter(piece);
        while (m_match.field.move({1, 0})) { }
        while (m_match.field.move({0, 1})) { }
        this->press(Qt::Key_Down);
        this->play(0.1);
    }
};

using NewGame = Blocks<NewFallingBlocks>;
using OldGame = Blocks<OldFallingBlocks>;

/// The piece row by row, behind the column of its corner.
static std::string shape(const zqBlockField& field)
{
    std::vector<std::string> rows(5, "....");
    for (const zqCell cell : field.cells())
        rows[size_t(cell.y)][size_t(cell.x)] = '#';
    while (rows.back() == "....")
        rows.pop_back();
    std::string text = std::to_string(field.corner().x) + ":";
    for (const std::string& row : rows)
        text += " " + row;
    return text;
}

TEST(BlockField, TurnsEachPieceInItsWay)
{
    const struct
    {
        const char* what;
        const zqBlockPiece& piece;
        bool slips;
        int pushes; ///< to the right, or to the left below 0
        int turnsBefore;
        const char* turned;
    } cases[] = {
        {"bar of four", OldBlockPieces[0], false, 0, 0, "6: .... ####"},
        {"bar of four and back", OldBlockPieces[0], false, 0, 1, "6: .#.. .#.. .#.. .#.."},
        {"bar at the left wall", OldBlockPieces[0], false, -7, 0, "-1: .#.. .#.. .#.. .#.."},
        {"hook", OldBlockPieces[3], false, 0, 0, "6: .#.. .#.. ##.."},
        {"square", OldBlockPieces[4], false, 0, 0, "6: ##.. ##.."},
        {"bar of three at the right wall", NewBlockPieces[1], true, 8, 1, "12: ###."},
        {"corner at the left wall stays there", NewBlockPieces[2], true, -7, 0, "-1: .... .#.. .##."},
        {"long piece", NewBlockPieces[9], true, 0, 0, "6: #... #... ##.. #..."},
        {"plus", NewBlockPieces[3], true, 0, 0, "6: .#.. ###. .#.."},
    };
    for (const auto& c : cases) {
        zqBlockField field;
        ASSERT_TRUE(field.enter(c.piece));
        for (int i = 0; i < c.turnsBefore; ++i)
            field.turn(c.slips);
        for (int i = 0; i < std::abs(c.pushes); ++i)
            ASSERT_TRUE(field.move({c.pushes < 0 ? -1 : 1, 0})) << c.what;
        field.turn(c.slips);
        EXPECT_EQ(shape(field), c.turned) << c.what;
    }
}

TEST(BlockField, TurnsOnlyWhereThereIsRoom)
{
    zqBlockField field;
    field.enter(NewBlockPieces[1]);
    field.put({6, 2}, 1);
    EXPECT_FALSE(field.turn(true));
    EXPECT_EQ(shape(field), "6: ###.");
}

TEST(BlockField, TakesRowsOutBetweenOthers)
{
    zqBlockField field;
    for (const int row : {17, 19})
        for (int x = 0; x < zqBlockField::Columns; ++x)
            field.put({x, row}, 1);
    field.put({3, 16}, 2);
    field.put({4, 18}, 3);
    EXPECT_EQ(field.fullRows(), (std::vector<int>{17, 19}));
    field.remove(field.fullRows());
    EXPECT_EQ(field.at({3, 18}), 2u);
    EXPECT_EQ(field.at({4, 19}), 3u);
    EXPECT_TRUE(field.fullRows().empty());
    EXPECT_EQ(field.at({3, 16}), 0u);
}

TEST(FallingBlocks, PayMoreForEachFurtherRow)
{
    const struct
    {
        int rows;
        int score;
    } cases[] = {{0, 1}, {1, 101}, {2, 301}, {3, 601}, {4, 1001}}; // and a point for pulling
    for (const auto& c : cases) {
        OldGame game;
        for (int row = 0; row < c.rows; ++row)
            game.fillRow(zqBlockField::Rows - 1 - row, zqBlockField::Columns - 1);
        game.dropAtRight(OldBlockPieces[0]);
        EXPECT_EQ(game.m_match.score, c.score);
        EXPECT_EQ(game.m_match.lines, c.rows);
        EXPECT_FALSE(game.m_match.field.cells().empty()) << "the next piece comes at once";
        EXPECT_EQ(game.m_match.field.at({14, 19}) != 0, c.rows < 4) << "the rest of the bar came down";
        EXPECT_EQ(game.m_match.field.at({0, 19}), 0u);
    }
}

TEST(FallingBlocks, FallFasterEveryTwentyRows)
{
    const struct
    {
        int lines;
        int rows; ///< fallen in 4.8 s
    } cases[] = {{0, 9}, {19, 9}, {20, 9 * 16 / 15}, {100, 13}};
    for (const auto& c : cases) {
        NewGame game;
        game.m_match.lines = c.lines;
        const int row = game.m_match.field.corner().y;
        game.play(4.8);
        EXPECT_NEAR(game.m_match.field.corner().y - row, c.rows, 1) << c.lines;
    }
}

TEST(FallingBlocks, ObeyTapsAndHeldKeys)
{
    const struct
    {
        const char* what;
        Qt::Key key;
        double seconds;
        zqCell moved;
    } cases[] = {
        {"tap", Qt::Key_Left, 0, {-1, 0}},
        {"short press", Qt::Key_Right, 0.2, {1, 0}},
        {"held", Qt::Key_Right, 0.5, {4, 0}},
        {"pulled", Qt::Key_Down, 0.25, {0, 3}},
    };
    for (const auto& c : cases) {
        NewGame game;
        game.m_match.field.enter(NewBlockPieces[3]);
        game.m_match.sinceFall = -1000;
        const zqCell before = game.m_match.field.corner();
        game.press(c.key, c.seconds);
        game.play(0.2);
        const zqCell moved = game.m_match.field.corner() - before;
        EXPECT_EQ(moved, c.moved) << c.what << " " << moved.x << "," << moved.y;
    }
}

TEST(FallingBlocks, TurnOnWhileUpIsHeld)
{
    const struct
    {
        double seconds;
        bool isStick;
        const char* shape;
    } cases[] = {
        {0, false, "6: .#.. .#.. ##.."},
        {0.2, false, "6: .#.. .#.. ##.."},
        {0.3, false, "6: .... ###. ..#."},
        {0.3, true, "6: .... ###. ..#."},
    };
    for (const auto& c : cases) {
        OldGame game;
        game.m_match.field.enter(OldBlockPieces[3]);
        if (c.isStick)
            game.moveY(1);
        game.press(c.isStick ? Qt::Key_Space : Qt::Key_Up, c.seconds);
        game.moveY(0);
        game.play(0.2);
        EXPECT_EQ(shape(game.m_match.field), c.shape) << c.seconds << (c.isStick ? " by stick" : " by key");
    }
}

TEST(FallingBlocks, TurnForAKeyHeldSinceTheCountdown)
{
    OldGame game;
    game.m_match.field.enter(OldBlockPieces[3]);
    game.togglePlay();
    game.togglePlay();
    game.pressKey(Qt::Key_Up, true);
    game.getReady();
    game.play(0.1);
    EXPECT_EQ(shape(game.m_match.field), "6: .#.. .#.. ##..");
}

TEST(FallingBlocks, GoOnAfterAPause)
{
    OldGame game;
    game.fillRow(19, 5);
    game.m_match.score = 700;
    game.togglePlay();
    game.play(0.5);
    EXPECT_EQ(game.caption(), "PAUSE");
    game.togglePlay();
    game.play(0.5);
    EXPECT_EQ(game.caption(), "3");
    game.getReady();
    EXPECT_EQ(game.m_match.score, 700);
    EXPECT_NE(game.m_match.field.at({0, 19}), 0u);
}

template <class Game> static void fillUp(Game& game)
{
    game.m_match.score = 1234;
    for (int row = 3; row < zqBlockField::Rows; ++row)
        game.fillRow(row, zqBlockField::Columns - 1);
    for (int i = 0; i < 300 && game.isInPlay(); ++i)
        game.press(Qt::Key_Down, 0.1);
}

TEST(FallingBlocks, KeepTheLostBoardUntilTheNextStart)
{
    NewGame game;
    fillUp(game);
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    game.play(10);
    EXPECT_EQ(game.caption(), "GAME OVER");
    EXPECT_NE(game.m_match.field.at({0, 19}), 0u);
    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.m_match.field.at({0, 19}), 0u);
}

TEST(FallingBlocks, BeginAnewByThemselves)
{
    OldGame game;
    fillUp(game);
    EXPECT_EQ(game.caption().substr(0, 9), "GAME OVER");
    game.getReady();
    EXPECT_EQ(game.playingState(), ZqGameState::InGame);
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.m_match.field.at({0, 19}), 0u);
}
