#include "../support/StagedEngine.h"
#include "zqBarrelClimb.h"
#include "zqBarrelClimbVisualizer.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

using Player = zqBarrelClimbPlayer;

class BarrelClimbEngine : public StagedEngine<zqBarrelClimbVisualizer>
{
public:
    using zqBarrelClimbVisualizer::m_level;
    using zqBarrelClimbVisualizer::m_match;
    using zqBarrelClimbVisualizer::step;

    BarrelClimbEngine() { begin(0); }

    /// Plays a level without anything that moves by itself.
    void begin(int level)
    {
        m_level = level;
        reset();
        togglePlay();
        getReady();
        m_match.barrels.clear();
        m_match.flames.clear();
        play(0.3);
    }

    Player& player() { return m_match.player; }
    /// On the player's feet.
    void putBarrel() { m_match.barrels = {{player().position}}; }
    void putPowerUp(char kind) { m_match.powerUp = {kind, player().position}; }
    void rescue()
    {
        player().position = m_match.level.star();
        play(0.1);
    }
};

TEST(BarrelClimb, WalksJumpsAndClimbs)
{
    BarrelClimbEngine game;
    const zqVec2 start = game.player().position;
    EXPECT_EQ(game.player().mode, Player::Grounded);
    game.press(Qt::Key_Right, 0.3);
    game.play(0.1);
    EXPECT_NEAR(game.player().position.x, start.x + 0.4f, 0.05f);
    EXPECT_EQ(game.player().velocity.x, 0);

    game.pressKey(Qt::Key_Left, true);
    game.press(Qt::Key_Space, 0.1);
    EXPECT_GT(game.player().position.y, start.y + 0.1f);
    game.pressKey(Qt::Key_Left, false);
    EXPECT_LT(game.player().velocity.x, 0) << "a jump keeps its speed";
    game.play(0.5);
    EXPECT_EQ(game.player().velocity.x, 0) << "a key that was let go in the air doesn't count after the landing";

    game.press(Qt::Key_Right, 2); // the ladder stands at the end of the girder
    game.press(Qt::Key_Up, 0.3);
    const float height = game.player().position.y;
    game.play(0.3);
    EXPECT_EQ(game.player().mode, Player::Climbing);
    EXPECT_EQ(game.player().position.y, height) << "it holds on";
    EXPECT_NEAR(game.player().position.x, game.m_match.level.ladders()[0].right(), 1e-4f) << "on the nearer rail";
    game.press(Qt::Key_Up, 1);
    EXPECT_EQ(game.player().mode, Player::Grounded);
    EXPECT_GT(game.player().position.y, start.y + 0.3f) << "on the next girder";
    game.press(Qt::Key_Down, 0.3);
    EXPECT_EQ(game.player().mode, Player::Climbing);
}

TEST(BarrelClimb, WalksOnTheSpotAtTheEdge)
{
    BarrelClimbEngine game;
    game.press(Qt::Key_Left, 2);
    const int stride = game.player().stride();
    game.press(Qt::Key_Left, 0.9);
    EXPECT_NEAR(game.player().stride(), stride + 10, 1) << "a step every sixth update";
    EXPECT_FLOAT_EQ(game.player().position.x, -0.95f);
    game.pressKey(Qt::Key_Left, true);
    game.play(0.1);
    EXPECT_FLOAT_EQ(game.player().placeIn(0.9f).x, -0.95f) << "nor is it drawn beyond";
}

TEST(BarrelClimb, OppositeKeysStopAWalkButTheLaterOneSteersAJump)
{
    BarrelClimbEngine game;
    game.pressKey(Qt::Key_Right, true);
    game.play(0.1);
    game.pressKey(Qt::Key_Left, true);
    game.play(0.1);
    EXPECT_EQ(game.player().velocity.x, 0);
    EXPECT_EQ(game.player().facing, (zqCell{0, -1}));
    game.press(Qt::Key_Space, 0.1);
    EXPECT_LT(game.player().velocity.x, 0);
    EXPECT_EQ(game.player().facing, (zqCell{-1, 0}));
}

TEST(BarrelClimb, TheLaterOfUpAndDownCounts)
{
    BarrelClimbEngine game;
    game.putPowerUp('R');
    game.play(0.1);
    ASSERT_EQ(game.player().mode, Player::Flying);
    game.pressKey(Qt::Key_Up, true);
    game.play(0.1);
    EXPECT_GT(game.player().velocity.y, 0);
    game.pressKey(Qt::Key_Down, true);
    game.play(0.1);
    EXPECT_LT(game.player().velocity.y, 0);
}

TEST(BarrelClimb, HurtsInEachStepOfAContactAndSendsBackAtTheSixth)
{
    BarrelClimbEngine game;
    game.m_match.powerUp.isTaken = true;
    const auto touchFor = [&](int steps) {
        for (int i = 0; i < steps; ++i) {
            game.putBarrel();
            game.step();
        }
    };
    touchFor(Player::Hits);
    EXPECT_EQ(game.player().hitsLeft, 0);
    EXPECT_TRUE(game.m_match.powerUp.isTaken);
    touchFor(1);
    EXPECT_EQ(game.player().hitsLeft, Player::Hits);
    EXPECT_LT(game.player().position.x, -0.9f);
    EXPECT_FALSE(game.m_match.powerUp.isTaken);

    EXPECT_EQ(game.player().hitSteps, 0) << "only hits that he survives flash";
    touchFor(1);
    EXPECT_EQ(game.player().hitsLeft, Player::Hits - 1);
}

TEST(BarrelClimb, PowerUps)
{
    BarrelClimbEngine game;
    game.putPowerUp('S');
    game.play(0.1);
    game.putBarrel();
    game.play(0.1);
    EXPECT_FALSE(game.m_match.barrels[0].isActive);
    EXPECT_EQ(game.player().hitsLeft, Player::Hits);

    game.begin(0);
    game.m_match.barrels = {{{0.5f, 0.9f}}};
    game.putPowerUp('G');
    game.play(0.5);
    EXPECT_GT(game.m_match.barrels[0].velocity.y, 0);

    game.begin(0);
    for (int i = 0; i < 2; ++i) { // the second one doesn't turn time round for ever
        game.putPowerUp('T');
        game.play(0.5);
    }
    game.m_match.barrels = {{{0.5f, 0.8f}}};
    game.play(0.1);
    EXPECT_GT(game.m_match.barrels[0].position.y, 0.8f);
    game.play(4.5);
    game.m_match.barrels = {{{0.5f, 0.8f}}};
    game.play(0.1);
    EXPECT_LT(game.m_match.barrels[0].position.y, 0.8f);

    game.begin(0);
    game.putPowerUp('R');
    game.play(0.1);
    const float height = game.player().position.y;
    game.play(0.15);
    EXPECT_GT(game.player().position.y, height + 0.04f) << "it hovers";
    game.play(0.4);
    EXPECT_NEAR(game.player().position.y, height, 0.05f);
    game.press(Qt::Key_Up, 0.2);
    EXPECT_EQ(game.player().mode, Player::Flying);
    game.m_match.barrels = {{{0.5f, -0.6f}}};
    game.putBarrel();
    game.play(0.1);
    EXPECT_EQ(game.player().hitsLeft, Player::Hits);
    game.play(2);
    EXPECT_NE(game.player().mode, Player::Flying);
}

TEST(BarrelClimb, WhatFallsStaysInThePictureWhileTimeRunsBackwards)
{
    BarrelClimbEngine game;
    game.m_match.reverseSteps = 1000;
    game.m_match.barrels = {{{0.5f, 0.8f}}};
    game.m_match.flames = {{'E', {0.8f, 0}, 1}};
    game.play(1);
    EXPECT_LE(game.m_match.barrels[0].box().top(), 0.951f);
    EXPECT_GT(game.m_match.flames[0].position.y, 0.2f) << "it flees up";
    EXPECT_LT(game.m_match.flames[0].position.x, 0.6f) << "but comes closer to the side";
}

TEST(BarrelClimb, GoesOnAtTheLevelReachedAndWinsAfterTheLast)
{
    BarrelClimbEngine game;
    game.rescue();
    EXPECT_EQ(game.caption(), "RESCUED 1/11");
    game.togglePlay();
    EXPECT_EQ(game.caption(), "PAUSE 1/11");
    game.togglePlay();
    game.play(3.1);
    EXPECT_EQ(game.caption(), "LVL 2");
    game.reset();
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "LVL 2");

    game.begin(10);
    game.rescue();
    EXPECT_EQ(game.caption(), "YOU WIN! 1/11");
    game.play(1);
    EXPECT_LT(game.player().position.y, -0.9f) << "it falls into the empty field";
    game.press(Qt::Key_Right, 0.3);
    EXPECT_GT(game.player().position.x, 0.2f) << "and walks on";
    EXPECT_EQ(game.caption(), "YOU WIN! 1/11");
    game.reset();
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "LVL 1");
}

TEST(BarrelClimb, TellsTheLevelReachedToWhoeverBringsItBack)
{
    zqBarrelClimb game(nullptr);
    auto& engine = static_cast<zqBarrelClimbVisualizer&>(*game.getVisualizer());
    engine.setLevelIndex(4);
    emit engine.levelReached();
    QCoreApplication::processEvents();
    EXPECT_EQ(game.get_levelIndex(), 4);
}
