#include "../support/StagedEngine.h"
#include "zqBubbleShootVisualizer.h"

#include <gtest/gtest.h>

#include <set>

namespace {
using Field = zqBubbleShootField;

class BubbleEngine : public StagedEngine<zqBubbleShootVisualizer>
{
public:
    using zqBubbleShootVisualizer::Aiming, zqBubbleShootVisualizer::Flying, zqBubbleShootVisualizer::Sinking;
    using zqBubbleShootVisualizer::m_match;

    BubbleEngine()
    {
        togglePlay();
        getReady();
    }

    int count() const { return int(m_match.field.bubbles().size()); }

    /// A wide ceiling of changing colours, so that no new rows come, and what hangs on it.
    void hang(const std::vector<std::pair<zqCell, int>>& bubbles)
    {
        m_match.field = {};
        for (int x = 0; x < 12; ++x)
            m_match.field.add({x, 9}, 3 + x % 2);
        for (const auto& [cell, color] : bubbles)
            m_match.field.add(cell, color);
    }
};
} // namespace

TEST(BubbleShoot, PopAGroupAndDropWhatHungOnIt)
{
    const struct
    {
        const char* what;
        std::vector<std::pair<zqCell, int>> bubbles;
        int loaded;
        int left; ///< besides the ceiling
        int score;
    } cases[] = {
        {"another colour", {{{6, 8}, 0}}, 1, 2, 0},
        {"two of a kind", {{{6, 8}, 0}}, 0, 0, 50 + 100},
        {"what hung on them", {{{5, 8}, 0}, {{5, 7}, 1}}, 0, 0, 50 + 100 + 150},
        {"across both kinds of rows", {{{5, 8}, 0}, {{5, 7}, 0}, {{5, 6}, 0}, {{4, 6}, 2}}, 0, 0,
            50 + 100 + 150 + 200 + 250},
    };
    for (const auto& c : cases) {
        BubbleEngine game;
        game.hang(c.bubbles);
        game.m_match.loaded = c.loaded;
        game.press(Qt::Key_Space);
        game.play(5);
        EXPECT_EQ(game.count(), 12 + c.left) << c.what;
        EXPECT_EQ(game.m_match.score, c.score) << c.what;
    }
}

TEST(BubbleShoot, WhatHangsOnNothingPopsOnItsWayDown)
{
    Field field;
    field.add({5, 8}, 0);
    field.add({5, 9}, 0);
    field.add({9, 8}, 0);
    EXPECT_EQ(field.loosen(9), 1);
    while (!field.isAtRest())
        for (const zqVec2& place : field.step().popped)
            EXPECT_LT(place.y, Field::Tiles.place({9, 8}).y - 0.05f);
    EXPECT_EQ(field.bubbles().size(), 2u);
}

TEST(BubbleShoot, EveryShotFindsACellOfItsOwn)
{
    BubbleEngine game;
    zqRandomGenerator::instance()->seed(1);
    for (int shot = 0; shot < 400; ++shot) {
        game.press(shot % 3 ? Qt::Key_Left : Qt::Key_Right, randRange(0, 1.5f));
        game.press(Qt::Key_Space, 0.1);
        if (!game.isInPlay())
            game.getReady();
        if (game.playingState() == ZqGameState::GameOver) {
            game.togglePlay();
            game.getReady();
        }
        std::set<std::pair<int, int>> cells;
        for (const Field::Bubble& bubble : game.m_match.field.bubbles()) {
            EXPECT_TRUE(cells.insert({bubble.cell.x, bubble.cell.y}).second) << "shot " << shot;
            EXPECT_LT(std::fabs(bubble.place().x), 0.91f) << "shot " << shot;
        }
    }
}

TEST(BubbleShoot, WhatSinksOutOfTheFieldBurstsForNothing)
{
    BubbleEngine game;
    game.play(200);
    EXPECT_GE(game.count(), 9) << "new rows have come";
    for (const Field::Bubble& bubble : game.m_match.field.bubbles())
        EXPECT_GE(bubble.cell.y, 0);
    EXPECT_EQ(game.m_match.score, 0);
    EXPECT_EQ(game.m_match.level, 1);
    EXPECT_EQ(game.m_match.popped, 0);
}

TEST(BubbleShoot, AnEarlyShotWaitsForTheFieldWhileSpaceIsHeld)
{
    for (const bool isHeld : {true, false}) {
        BubbleEngine game;
        game.m_match.untilSinking = 1;
        game.play(0.1);
        EXPECT_EQ(game.m_match.stage, BubbleEngine::Sinking);
        game.pressKey(Qt::Key_Space, true);
        game.play(0.1);
        game.pressKey(Qt::Key_Space, isHeld);
        for (int i = 0; i < 300 && game.m_match.stage == BubbleEngine::Sinking; ++i)
            game.play(0.03);
        game.play(0.1);
        EXPECT_EQ(game.m_match.stage, isHeld ? BubbleEngine::Flying : BubbleEngine::Aiming);
    }
}

TEST(BubbleShoot, ABubbleInTheLowestRowEndsTheMatch)
{
    BubbleEngine game;
    game.hang({{{5, 1}, 0}, {{6, 1}, 0}});
    game.m_match.loaded = 1;
    game.press(Qt::Key_Space, 1);
    EXPECT_NE(game.playingState(), ZqGameState::GameOver) << "the player still sees why";
    game.getReady();
    EXPECT_EQ(game.playingState(), ZqGameState::GameOver);
    EXPECT_EQ(game.caption(), "SCORE 0");
    game.togglePlay();
    game.getReady();
    EXPECT_EQ(game.count(), 15);
}

TEST(BubbleShoot, ANewMatchKeepsTheAim)
{
    BubbleEngine game;
    game.press(Qt::Key_Left, 0.5);
    const float angle = game.m_match.cannon.pose().angle;
    EXPECT_GT(angle, 1.7f);
    game.reset();
    EXPECT_EQ(game.m_match.cannon.pose().angle, angle);
}

TEST(BubbleShoot, ReachTheGoalAndGoOn)
{
    BubbleEngine game;
    game.hang({{{6, 8}, 0}});
    game.m_match.loaded = 0;
    game.m_match.popped = 38;
    game.press(Qt::Key_Space);
    game.play(3.5);
    EXPECT_EQ(game.caption(), "LEVEL CLEAR");
    game.play(3);
    EXPECT_EQ(game.caption(), "40 BUBBLES POPPED");
    game.getReady();
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.count(), 15);
}

TEST(Cannon, TurnsToTheSideOfTheKey)
{
    zqGameKeys keys;
    keys.press(Qt::Key_Left, true);
    zqCannon up({0, -1}, 0.13f, 3), down({0, 1}, -3, -0.13f);
    for (zqCannon* cannon : {&up, &down}) {
        EXPECT_NEAR(cannon->aim(1).x, 0, 1e-6);
        cannon->step(keys);
        EXPECT_NEAR(cannon->aim(1).x, -0.035, 1e-4);
        for (int i = 0; i < 100; ++i)
            cannon->step(keys);
        EXPECT_NEAR(cannon->aim(1).x, -0.99, 1e-3) << "and stops there";
    }
    keys.press(Qt::Key_Right, true);
    up.step(keys);
    EXPECT_GT(up.aim(1).x, -0.989) << "of two keys the later one counts";
}
