#include "../support/StagedEngine.h"
#include "zqSlingshotVisualizer.h"

#include <gtest/gtest.h>

class SlingshotEngine : public StagedEngine<zqSlingshotVisualizer>
{
public:
    using zqSlingshotVisualizer::m_match;

    explicit SlingshotEngine(int level = 1)
    {
        togglePlay();
        begin(level);
    }

    void begin(int level)
    {
        m_match.level = level;
        loadNewLevel();
        getReady();
    }

    const std::vector<zqSlingshotEnemy>& enemies() const { return m_match.world->enemies(); }
    zqSlingshotPlayer& bird() { return m_match.world->player(); }
    /// Pulls the bird somewhere at once.
    void pullTo(b2Vec2 place)
    {
        const b2Vec2 steps = 5 * (place - bird().aimPosition());
        bird().aim({steps.x, steps.y});
    }
    /// Lets a bird fall out of the slingshot, and waits until it lies still.
    void wasteBird()
    {
        press(Qt::Key_Space);
        play(0.1);
        while (bird().isLaunched())
            play(0.1);
    }
    /// A level of one row, or two of which the upper one falls from high above.
    void build(const std::string& ground, const std::string& above = {})
    {
        constexpr int Rows = 12;
        zqGrid<char> map(130, Rows);
        for (int x = 0; x < int(ground.size()); ++x)
            map.set({x, Rows - 1}, ground[size_t(x)]);
        for (int x = 0; x < int(above.size()); ++x)
            map.set({x, 0}, above[size_t(x)]);
        m_match.world = std::make_unique<zqSlingshotWorld>(map);
    }
    /// Straight at the first enemy, who sits close to the slingshot.
    void destroy()
    {
        b2Vec2 way = enemies()[0].place() - bird().restPosition();
        way.Normalize();
        pullTo(bird().restPosition() - 4 * way);
        press(Qt::Key_Space);
        play(1);
    }
};

/// Light, heavy and fixed boxes, then the three types of enemies.
static std::vector<int> census(const zqSlingshotWorld& world)
{
    std::vector<int> counts(6);
    for (const zqSlingshotBox& box : world.boxes())
        ++counts[size_t(box.type)];
    for (const zqSlingshotEnemy& enemy : world.enemies())
        ++counts[size_t(3 + enemy.type)];
    return counts;
}

TEST(Slingshot, BuildsItsLevelsSoThatTheyWaitForTheFirstBird)
{
    static const std::vector<int> Levels[] = {{6, 0, 0, 1, 0, 0}, {8, 0, 0, 1, 1, 0}, {6, 3, 0, 3, 0, 0},
        {0, 13, 0, 0, 2, 0}, {5, 4, 0, 1, 2, 0}, {0, 7, 0, 0, 1, 2}, {1, 8, 0, 2, 1, 0}, {4, 5, 0, 1, 1, 0},
        {0, 9, 0, 2, 1, 0}, {1, 3, 0, 2, 1, 0}, {3, 2, 2, 1, 2, 0}, {9, 0, 3, 3, 3, 0}};
    SlingshotEngine game;
    const zqSlingshotBox& roof = game.m_match.world->boxes()[0];
    EXPECT_NEAR(roof.place().x, 17.25f, 0.1f);
    EXPECT_NEAR(roof.place().y, -18.5f, 0.1f);
    EXPECT_NEAR(roof.halfSize.x, 3.25f, 1e-4f);
    EXPECT_NEAR(roof.halfSize.y, 0.5f, 1e-4f);
    for (int level = 1; level <= 12; ++level) {
        game.begin(level);
        EXPECT_EQ(census(*game.m_match.world), Levels[level - 1]) << "level " << level;
        game.play(10);
        EXPECT_EQ(game.caption(), "") << "level " << level;
    }
}

TEST(Slingshot, FliesAwayFromThePull)
{
    SlingshotEngine game;
    const b2Vec2 rest = game.bird().restPosition();
    game.press(Qt::Key_Left, 1);
    EXPECT_NEAR(game.bird().aimPosition().x, rest.x - 4, 0.3f);
    game.press(Qt::Key_Space);
    game.play(0.5);
    EXPECT_NEAR(game.bird().place().x, rest.x - 4 + 14, 2.5f);
}

TEST(Slingshot, StretchesItsBandSoFarAndNoFurther)
{
    SlingshotEngine game;
    const auto pull = [&game] {
        return game.bird().aimPosition() - game.bird().restPosition();
    };
    game.press(Qt::Key_Right, 5);
    EXPECT_NEAR(pull().x, 7.5f, 1e-3f) << "not to the towers";
    game.press(Qt::Key_Up, 1);
    EXPECT_GT(pull().y, 3);
    EXPECT_NEAR(pull().Length(), 7.5f, 1e-3f) << "round the slingshot";
}

TEST(Slingshot, DestroysEnemiesOnlyWhileTheBirdFlies)
{
    SlingshotEngine game;
    game.build("         0", "        AAAA");
    game.play(3);
    EXPECT_EQ(game.enemies().size(), 1u) << "under what fell before the shot";

    game.build("         0");
    game.destroy();
    EXPECT_EQ(game.caption(), "LEVEL 2 10");
    game.getReady();
    game.build("         0");
    game.wasteBird();
    game.destroy();
    EXPECT_EQ(game.m_match.score, 19) << "one point less with the second bird";
}

TEST(Slingshot, BringsTheNextBirdOnceTheLastOneLiesStill)
{
    SlingshotEngine game;
    game.pullTo(game.bird().restPosition() - b2Vec2(1, 0));
    game.pressKey(Qt::Key_Space, true);
    double stillSeconds = 0;
    for (b2Vec2 before; game.play(0.1), game.m_match.shotsLeft == 3; before = game.bird().place())
        stillSeconds = (game.bird().place() - before).Length() < 0.025f ? stillSeconds + 0.1 : 0;
    EXPECT_NEAR(stillSeconds, 1, 0.2);
    game.play(0.1);
    EXPECT_TRUE(game.bird().isLaunched()) << "Space is still held";
}

TEST(Slingshot, BeginsALevelAnewWhenItFails)
{
    SlingshotEngine game(2);
    for (int i = 0; i < 3; ++i) {
        EXPECT_EQ(game.caption(), "");
        game.wasteBird();
    }
    EXPECT_EQ(game.caption(), "FAILED! 0");
    game.play(2);
    game.wasteBird();
    game.play(1);
    EXPECT_EQ(game.caption(), "LEVEL 2 0") << "another shot doesn't hold it up";
    game.getReady();
    EXPECT_EQ(game.m_match.shotsLeft, 3);

    game.build("         0" + std::string(112, ' ') + "0");
    game.play(0.1);
    EXPECT_EQ(game.caption(), "FAILED! 0") << "an enemy is off the field";
}

TEST(Slingshot, ShowsTheScoreInAPauseOnlyWhereItStoodBefore)
{
    SlingshotEngine game;
    const auto pause = [&game] {
        game.togglePlay();
        game.play(0.1);
        const std::string caption = game.caption();
        game.togglePlay();
        return caption;
    };
    EXPECT_EQ(pause(), "PAUSE");
    EXPECT_TRUE(game.isInPlay()) << "nothing threatens";
    game.build("         0        0");
    for (int i = 0; i < 3; ++i)
        game.wasteBird();
    EXPECT_EQ(pause(), "PAUSE 0");
    game.destroy();
    EXPECT_EQ(game.caption(), "FAILED! 7") << "a shot behind the text counts";
}

TEST(Slingshot, GoesRoundAfterTheLastLevelAndKeepsTheScore)
{
    SlingshotEngine game(12);
    game.build("         0");
    game.destroy();
    EXPECT_EQ(game.m_match.level, 1);
    EXPECT_EQ(game.m_match.score, 10);
}
