#include "../support/StagedEngine.h"
#include "zqPegsVisualizer.h"

#include <gtest/gtest.h>

#include <set>

namespace {
using Peg = zqPegsGameElement;

class PegsEngine : public StagedEngine<zqPegsVisualizer>
{
public:
    using zqPegsVisualizer::m_match;

    PegsEngine()
    {
        togglePlay();
        getReady();
    }

    /// A ball at rest above a peg touches it in the next step but one.
    void dropOn(const Peg& peg)
    {
        m_match.isFlying = true;
        m_match.ball = {peg.place() + zqVec2(0, 0.067f), {0, 0}};
        play(0.09);
    }

    /// Up to the end of a shot; false if the ball never comes down.
    bool finishShot()
    {
        for (int i = 0; i < 60 && m_match.isFlying; ++i)
            play(1);
        return !m_match.isFlying;
    }
};
} // namespace

TEST(Pegs, EveryLevelHasItsTargetsAndFitsIntoTheField)
{
    zqRandomGenerator::instance()->seed(1);
    for (int level = 1; level <= 60; ++level) {
        for (int i = 0; i < 20; ++i) {
            const std::vector<Peg> pegs = setUpLevel(level);
            EXPECT_LE(pegs.size(), 54u);
            std::set<std::pair<int, int>> cells;
            int reds = 0;
            for (const Peg& peg : pegs) {
                EXPECT_TRUE(cells.insert({peg.cell.x, peg.cell.y}).second);
                EXPECT_LT(std::fabs(peg.place().x), 0.83f);
                EXPECT_LT(std::fabs(peg.place().y + 0.225f), 0.38f);
                reds += peg.isRed() ? 1 : 0;
            }
            EXPECT_GE(reds, 1) << "level " << level;
            EXPECT_LE(reds, level + 3) << "a pair may bring one too many";
        }
    }
}

TEST(Pegs, HitsPayByColorAndBonusesRunOut)
{
    const struct
    {
        int color;
        int score; ///< of the first hit
        int brighter;
    } cases[] = {{0, 5, 2}, {13, 135, 15}, {14, 145, 17}, {17, 175, 19}, {18, 700, 18}, {Peg::Red, 700, Peg::Red}};
    for (const auto& c : cases) {
        PegsEngine game;
        game.m_match.pegs = {{{6, 5}, c.color}, {{1, 3}, Peg::Red}};
        game.m_match.bonusHits = 1;
        game.dropOn(game.m_match.pegs[0]);
        EXPECT_EQ(game.m_match.score, c.score);
        EXPECT_EQ(game.m_match.pegs[0].color, c.brighter);
        EXPECT_GT(game.m_match.ball.velocity.y, -0.01f) << "it bounces";
    }
    PegsEngine game;
    game.m_match.pegs = {{{6, 5}, Peg::Red}};
    game.dropOn(game.m_match.pegs[0]);
    EXPECT_EQ(game.m_match.score, 0) << "no bonus hit left";
}

TEST(Pegs, OnlyAShotBringsNewBonusHits)
{
    PegsEngine game;
    game.press(Qt::Key_Space, 0.1);
    EXPECT_TRUE(game.m_match.isFlying);
    EXPECT_EQ(game.m_match.bonusHits, 3);
    game.m_match.bonusHits = 0;
    const float height = game.m_match.ball.position.y;
    game.press(Qt::Key_Space, 0.1);
    EXPECT_EQ(game.m_match.bonusHits, 0);
    EXPECT_LT(game.m_match.ball.position.y, height) << "and no second ball";
}

TEST(Pegs, PegsStayUntilTheBallIsGoneThenGoOneByOne)
{
    PegsEngine game;
    game.m_match.pegs = {{{1, 2}, Peg::Red}, {{6, 5}, 3}, {{8, 5}, 3}, {{9, 5}, 3}};
    for (size_t i = 1; i < 3; ++i)
        game.m_match.pegs[i].isHit = true;
    game.m_match.isFlying = true;
    game.m_match.ball = {{0.8f, -0.8f}, {0, 0}};
    game.play(0.3);
    EXPECT_EQ(game.m_match.pegs.size(), 4u);
    while (game.m_match.isFlying)
        game.play(0.03);
    game.play(0.06);
    EXPECT_EQ(game.m_match.pegs.size(), 3u);
    game.play(0.3);
    EXPECT_EQ(game.m_match.pegs.size(), 2u);
    EXPECT_EQ(game.m_match.destroyed, 2);
    EXPECT_TRUE(game.isInPlay()) << "a target is left";
}

TEST(Pegs, TheLastTargetClearsTheLevel)
{
    PegsEngine game;
    game.m_match.pegs = {{{6, 3}, Peg::Red}, {{1, 3}, 3}};
    game.m_match.bonusHits = 3;
    game.dropOn(game.m_match.pegs[0]);
    EXPECT_TRUE(game.finishShot());
    EXPECT_TRUE(game.isInPlay()) << "the last peg still bursts";
    game.play(2);
    EXPECT_EQ(game.caption(), "LEVEL CLEAR");
    game.getReady();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_GT(game.m_match.pegs.size(), 7u);
    game.reset();
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_TRUE(game.m_match.pegs.empty());
}

TEST(Pegs, EveryBallComesDown)
{
    zqRandomGenerator::instance()->seed(1);
    PegsEngine game;
    for (int shot = 0; shot < 150; ++shot) {
        if (!game.isInPlay())
            game.getReady();
        game.press(shot % 2 ? Qt::Key_Left : Qt::Key_Right, randRange(0, 1.2f));
        game.press(Qt::Key_Space, 0.1);
        ASSERT_TRUE(game.finishShot()) << "shot " << shot;
    }
    EXPECT_GT(game.m_match.level, 1);
}
