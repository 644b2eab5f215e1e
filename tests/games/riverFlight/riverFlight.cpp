#include "../support/StagedEngine.h"
#include "zqRiverFlightVisualizer.h"

#include <gtest/gtest.h>

class RiverFlightEngine : public StagedEngine<zqRiverFlightVisualizer>
{
public:
    using zqRiverFlightVisualizer::Bridge;
    using zqRiverFlightVisualizer::Helicopter;
    using zqRiverFlightVisualizer::m_match;
    using zqRiverFlightVisualizer::Plane;
    using zqRiverFlightVisualizer::step;
    using zqRiverFlightVisualizer::Tank;
    using zqRiverFlightVisualizer::Thing;

    RiverFlightEngine()
    {
        togglePlay();
        getReady();
    }

    void put(const Kind& kind, const zqVec2& place) { m_match.things = {{&kind, {place.x, place.y, 0.1f, 0.1f}, {}}}; }
    bool isOver() const { return playingState() == ZqGameState::GameOver; }
};

TEST(RiverFlight, FiresByTurnsEvery35HundredthsOfASecond)
{
    RiverFlightEngine game;
    for (int i = 0; i < 50; ++i) { // hammering the key gains nothing
        game.pressKey(Qt::Key_Space, i % 2 == 0);
        game.step();
    }
    ASSERT_EQ(game.m_match.shots.size(), 3u);
    EXPECT_NEAR(game.m_match.shots[0].box.left(), -0.045f, 1e-4f);
    EXPECT_NEAR(game.m_match.shots[1].box.left(), 0.045f, 1e-4f);
}

TEST(RiverFlight, HitsPay)
{
    const struct
    {
        const decltype(RiverFlightEngine::Plane)& kind;
        int score;
    } cases[]{{RiverFlightEngine::Plane, 10}, {RiverFlightEngine::Helicopter, 1}, {RiverFlightEngine::Bridge, 1},
        {RiverFlightEngine::Tank, -5}};
    for (const auto& c : cases) {
        RiverFlightEngine game;
        game.put(c.kind, {-0.1f, 0});
        game.press(Qt::Key_Space, 0.6);
        EXPECT_EQ(game.m_match.score, c.score) << c.kind.picture;
        EXPECT_FALSE(
            findAlive(game.m_match.things, [](const RiverFlightEngine::Thing& thing) { return thing.box.top() < 1; }));
    }
}

TEST(RiverFlight, ATankRefuelsAndWithoutOneItEndsAfter40Seconds)
{
    RiverFlightEngine game;
    game.m_match.fuel = 0.1f;
    game.put(RiverFlightEngine::Tank, {0, -0.9f});
    game.step();
    EXPECT_NEAR(game.m_match.fuel, 1, 1e-3f);
    game.m_match.fuel = 0.025f;
    game.play(0.9);
    EXPECT_FALSE(game.isOver());
    game.play(0.2);
    EXPECT_TRUE(game.isOver());
}

TEST(RiverFlight, TheBankEndsItAndANewMatchBeginsAfresh)
{
    RiverFlightEngine game;
    game.press(Qt::Key_Left, 0.55);
    EXPECT_FALSE(game.isOver());
    game.press(Qt::Key_Left, 0.2);
    EXPECT_TRUE(game.isOver());
    EXPECT_EQ(game.caption(), "Game over! 0");
    EXPECT_GT(game.m_match.alarm, 0);
    game.togglePlay();
    game.play(0.1);
    EXPECT_EQ(game.caption(), "3");
    EXPECT_EQ(game.m_match.alarm, 0);
}

TEST(RiverFlight, TheRiverCanAlwaysBeFlown)
{
    constexpr float Way = 0.5f / 60;
    zqRiverFlightCourse course;
    int bridges = 0;
    for (int step = 0; step < 60 * 300; ++step) {
        for (const zqRect& bridge : course.extend()) {
            ++bridges;
            EXPECT_GT(bridge.bottom(), 1) << "comes from above";
            EXPECT_FALSE(course.isLand(bridge));
        }
        course.flow(Way);
        float width = 0;
        for (float x = -1; x < 1; x += 0.05f)
            width += course.isLand({x, -0.9f, 0.05f, 0.07f}) ? 0 : 0.05f;
        ASSERT_GT(width, 0.7f);
        for (const std::vector<zqVec2>& line : course.outlines())
            ASSERT_EQ(line.front(), line.back());
    }
    EXPECT_GT(bridges, 2);
}
