#include "../support/StagedEngine.h"
#include "zqBirdFlightVisualizer.h"

#include <gtest/gtest.h>

using Bird = zqBirdFlightPlayer;

class BirdFlightEngine : public StagedEngine<zqBirdFlightVisualizer>
{
public:
    using zqBirdFlightVisualizer::Flying;
    using zqBirdFlightVisualizer::Freezing;
    using zqBirdFlightVisualizer::m_match;
    using zqBirdFlightVisualizer::step;

    BirdFlightEngine() { togglePlay(); }

    /// A pair right ahead of the bird, with a gap out of its reach.
    void closeTheWay(float x = Bird::X + 0.2f)
    {
        m_match.pairs = {{x, 0.3f, {{true, -0.9f}, {false, -0.9f}}}};
        m_match.bird = {};
    }
};

TEST(BirdFlight, FlapsOnceForEachPressOfAnyKey)
{
    BirdFlightEngine game;
    game.press(Qt::Key_Q);
    game.play(0.2);
    const float height = game.m_match.bird.position().y;
    EXPECT_GT(height, 0.1f);
    game.press(Qt::Key_Space, 1.5);
    EXPECT_LT(game.m_match.bird.position().y, -0.8f) << "a held key doesn't carry it";
}

TEST(BirdFlight, CountsThePairsOfALevel)
{
    BirdFlightEngine game;
    for (const int score : {8, 8 + 11}) {
        const int level = game.m_match.level;
        for (int i = 0; i < 3000 && game.m_match.level == level; ++i) {
            game.m_match.bird.give(Bird::Invincibility);
            game.step();
        }
        EXPECT_EQ(game.m_match.score, score);
        EXPECT_EQ(game.m_match.level, level + 1);
    }
}

TEST(BirdFlight, GoesOnWithTheLevelAfterTheBirdWasOutOfEnergy)
{
    BirdFlightEngine game;
    game.m_match.score = 5;
    game.m_match.pairsLeft = 4;
    int touches = 0;
    for (; game.m_match.stage == game.Flying && touches < 100; ++touches) {
        game.m_match.pairs = {{Bird::X, 0.3f, {{true, -0.9f}, {false, -0.9f}}}};
        game.step();
    }
    EXPECT_EQ(touches, 31);
    game.togglePlay();
    game.play(10);
    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.m_match.stage, game.Freezing) << "a pause keeps it";
    game.play(2);
    EXPECT_EQ(game.caption(), "SCORE 5");
    game.play(3);
    EXPECT_EQ(game.caption(), "LVL 1");
    EXPECT_EQ(game.m_match.bird.energy(), 1);
    EXPECT_EQ(game.m_match.pairsLeft, 4);

    game.m_match.bird.give(Bird::Jet);
    game.reset();
    EXPECT_EQ(game.m_match.bird.power(), Bird::None);
    EXPECT_EQ(game.m_match.score, 0);
}

TEST(BirdFlight, OpensTheWayWithItsPowers)
{
    BirdFlightEngine game;
    const auto end = [&game] {
        return game.m_match.pairs[0].pipes[0].end;
    };
    game.closeTheWay();
    game.m_match.bird.give(Bird::Laser);
    game.step();
    EXPECT_TRUE(game.m_match.pairs[0].pipes[0].dead);
    EXPECT_FALSE(game.m_match.pairs[0].pipes[1].dead) << "below the beam";

    game.closeTheWay(0.5f);
    game.m_match.bird.give(Bird::Widening);
    game.step();
    EXPECT_FLOAT_EQ(end(), -0.88f);

    game.closeTheWay(0);
    game.m_match.sonar = {true, {-0.05f, 0}};
    game.step();
    EXPECT_FLOAT_EQ(end(), -0.88f);
    game.m_match.sonar = {true, {0.5f, 0}};
    game.step();
    EXPECT_FLOAT_EQ(end(), -0.88f) << "the wave is past it";
}

TEST(BirdFlight, HoversOnTheJetWhileAKeyIsHeld)
{
    Bird bird;
    bird.give(Bird::Jet);
    bird.step(true, true);
    for (int i = 0; i < 10; ++i)
        bird.step(false, true);
    const float height = bird.position().y;
    EXPECT_GT(height, 0.1f);
    bird.step(false, true);
    EXPECT_EQ(bird.position().y, height);
    bird.step(false, false);
    EXPECT_LT(bird.position().y, height);
    for (int i = 0; i < 275; ++i)
        bird.step(false, false);
    EXPECT_EQ(bird.power(), Bird::None);
}
