#include "../core/Music/Settable.h"
#include "RunningEffect.h"
#include "zqFilterFactory.h"
#include "zqFilterManager.h"
#include "zqMusicManager.h"

#include <gtest/gtest.h>

#include <cmath>

static void expectNear(const zqVertex& point, const zqVertex& expected, const std::string& what)
{
    constexpr float Tolerance = 0.013f; // hues end a degree before red, in steps of 8 bits
    EXPECT_NEAR(point.x(), expected.x(), Tolerance) << what;
    EXPECT_NEAR(point.y(), expected.y(), Tolerance) << what;
    EXPECT_NEAR(point.r(), expected.r(), Tolerance) << what;
    EXPECT_NEAR(point.g(), expected.g(), Tolerance) << what;
    EXPECT_NEAR(point.b(), expected.b(), Tolerance) << what;
}

TEST(Effects, ChangePointsInSilence)
{
    const struct
    {
        const char* effect;
        zqVertex before;
        zqVertex after;
    } cases[] = {
        {"Warp Circle", {0.5f, 0.5f, 1, 1, 1}, {0.3536f, 0.3536f, 1, 1, 1}},
        {"Warp Square", {0.3536f, 0.3536f, 1, 1, 1}, {0.5f, 0.5f, 1, 1, 1}},
        {"Warp Bubble", {0.2f, 0, 1, 1, 1}, {0.3363f, 0, 1, 1, 1}},
        {"Warp Bubble", {0.8f, 0, 1, 1, 1}, {0.8f, 0, 1, 1, 1}},
        {"Diffract", {0.1f, 0.2f, 1, 0, 0}, {-0.025f, 0.2f, 1, 0, 0}},
        {"Diffract", {0.1f, 0.2f, 0, 0, 1}, {0.225f, 0.2f, 0, 0, 1}},
        {"Diffract", {0.1f, 0.2f, 1, 1, 1}, {0.1f, 0.2f, 1, 1, 1}},
        {"Outline Circle", {0.8f, -0.8f, 1, 1, 1}, {0.7f, -0.7f, 1, 1, 1}},
        {"Gong A", {0.5f, 0.5f, 1, 1, 1}, {0.5f, 0.5f, 1, 1, 1}},
        {"Zig A", {0.5f, 0.5f, 1, 1, 1}, {0.5f, 0.5f, 1, 1, 1}},
        {"Corners B", {1, 1, 1, 1, 1}, {0, 0, 1, 1, 1}},
        {"Corners B", {0.5f, -0.4f, 1, 1, 1}, {0.5f, -0.4f, 1, 1, 1}},
        {"Pixelize B", {0.02f, 0.5f, 1, 1, 1}, {0, 0.5f, 1, 1, 1}},
        {"Vignette", {0.9f, -0.25f, 1, 1, 1}, {0.9f, -0.25f, 0.75f, 0.75f, 0.75f}},
        {"Vignette", {0.9f, 7, 1, 1, 1}, {0.9f, 7, 0, 0, 0}},
        {"Colorize Wheel", {0.05f, 0, 0.4f, 0.8f, 0.1f}, {0.05f, 0, 0.8f, 0.8f, 0.8f}},
        {"Colorize Wheel", {0.866f, -0.5f, 0.4f, 0.8f, 0.1f}, {0.866f, -0.5f, 0.8f, 0, 0}},
        {"Colorize Wheel", {0.7f, 0, 0, 0, 0}, {0.7f, 0, 0, 0, 0}},
        {"Color Beat Saturate A", {0, 0, 0.4f, 0.8f, 0.1f}, {0, 0, 0.4f, 0.8f, 0.1f}},
        {"Stripe", {-1, 0, 0.4f, 0.8f, 0.1f}, {-1, 0, 0.8f, 0, 0}},
        {"Stripe", {1, 0, 0.4f, 0.8f, 0.1f}, {1, 0, 0, 0, 0.8f}},
    };
    for (const auto& c : cases)
        expectNear(RunningEffect(c.effect).at(c.before), c.after, c.effect);
}

TEST(Effects, MagnifyTheMiddleInTheTelescope)
{
    RunningEffect telescope("Telescope");
    const zqVertex cases[][2] = {
        {{0, 0, 1, 1, 1}, {0, 0, 1, 1, 1}}, // the first point enters the window
        {{0.3f, 0, 1, 1, 1}, {0.3744f, 0, 1, 1, 1}}, {{0.5f, 0, 1, 1, 1}, {0.609f, 0, 1, 1, 1}},
        {{1, 0, 1, 1, 1}, {0.746f, 0, 0, 0, 0}}, // beyond it, the beam stops near its border
    };
    for (const auto& c : cases)
        expectNear(telescope.at(c[0]), c[1], std::to_string(c[0].x()));
}

TEST(Dots, LightEveryThirdPointAndRestWhereTheyGoDark)
{
    RunningEffect dots("Dots");
    RunningEffect bright("Dots Bright");
    const int placeOf[] = {1, 1, 3, 4, 4, 6, 7, 7, 9};
    for (int i = 1; i <= 9; ++i) {
        const zqVertex red(float(i) / 10, 0, 1, 0, 0);
        const float x = float(placeOf[i - 1]) / 10;
        const bool isLit = i % 3 == 0;
        expectNear(dots.at(red), {x, 0, isLit ? 1.0f : 0, 0, 0}, "dots " + std::to_string(i));
        expectNear(bright.at(red), {x, 0, isLit ? 1.0f : 0, isLit ? 0 : 1.0f, isLit ? 0 : 1.0f}, "bright");
    }
}

TEST(Dots, KeepTheirDistanceWherePointsLieCloserThanTheBeamIsWide)
{
    RunningEffect dots("Dots");
    float last = -1;
    int seen = 0;
    for (int i = 0; i < 400; ++i) {
        const zqVertex point = dots.at(0.004f * float(i / 2), 0); // the beam halts at each place, as in texts
        if (point.isBlank() || point.x() == last)
            continue;
        if (++seen > 1) {
            EXPECT_NEAR(point.x() - last, 0.05f, 0.005f) << i;
        }
        last = point.x();
    }
    EXPECT_GT(seen, 10);
}

TEST(Pixels, StayDarkOnTheWayToTheNextCell)
{
    RunningEffect pixels("Pixelize A");
    const float cell = 2 * 12 / 18.0f - 1;
    for (const int i : {0, 1, 2})
        expectNear(
            pixels.at(cell + 0.01f * float(i), cell, 0, 1, 0), {cell, cell, 0, i ? 1.0f : 0, 0}, std::to_string(i));
    expectNear(RunningEffect("Pixelize A").at(cell, cell, 0, 1, 0), {cell, cell, 0, 0, 0}, "another effect's beam");
}

TEST(Prism, KeepsTheColourOfAStrokeWhileTheBeamHalts)
{
    RunningEffect prism("Color Prism");
    const zqVertex stroke = prism.at(0.1f, 0);
    EXPECT_LT(std::min({stroke.r(), stroke.g(), stroke.b()}), 0.1f);
    for (int i = 1; i <= 8; ++i)
        expectNear(prism.at(0.1f, 0), i <= 7 ? stroke : zqVertex(0.1f, 0, 1, 1, 1), std::to_string(i));
}

/// Effects hear values that a test sets.
class HeardEffects : public testing::Test
{
protected:
    HeardEffects() { zqMusicManager::setHeard(&manager); }
    ~HeardEffects() override { zqMusicManager::setHeard(nullptr); }

    zqMusicManager manager;
    zqMusic& music = settable(manager.music());
};

TEST_F(HeardEffects, KeepTheWidthOfASectorThatTurnsPastTheStart)
{
    for (const float turns : {0.0f, 0.3f, 0.5f, 0.75f, 0.99f}) {
        music.reactor2.spinPhase = music.reactor4.spinPhase = turns;
        int inside = 0;
        for (int degree = 0; degree < 360; ++degree) {
            const float angle = float(degree) * float(M_PI) / 180;
            inside += RunningEffect("Color Sector").at(std::cos(angle), std::sin(angle), 1, 0, 0).g() > 0.9f;
        }
        EXPECT_NEAR(inside, 0.166f * 360, 1) << turns;
    }
}

TEST_F(HeardEffects, SpreadABeatAsAWhiteRing)
{
    constexpr float StepSeconds = 334.0f / 30000;
    RunningEffect ring("Beat Ring");
    const auto radiusOfRing = [&] {
        int brightest = 0;
        float light = 0;
        for (int i = 0; i < 100; ++i) {
            const float white = ring.at(float(i) / 100, 0, 1, 0, 0).g();
            if (white > light) {
                light = white;
                brightest = i;
            }
        }
        return float(brightest) / 100;
    };
    music.tempo117.pulse = music.tempo20.pulse = 1;
    ring.runTo(1.02f * StepSeconds);
    music.tempo117.pulse = music.tempo20.pulse = 0;
    for (const int steps : {16, 32, 48}) {
        ring.runTo(float(steps + 1) * StepSeconds);
        EXPECT_NEAR(radiusOfRing(), float(steps) / 64, 0.03f);
    }
}

TEST_F(HeardEffects, WaveAcrossEachStroke)
{
    music.tempo175.step = 0.05f;
    RunningEffect wobble("Wobble");
    float highest = 0;
    for (int i = 0; i < 400; ++i) {
        const float x = float(i) / 200 - 1;
        const zqVertex point = wobble.at(x, 0.3f);
        if (i > 0) {
            EXPECT_NEAR(point.x(), x, 1e-4f);
            highest = std::max(highest, std::fabs(point.y() - 0.3f));
        }
    }
    EXPECT_NEAR(highest, 0.06f, 0.001f);
}

TEST_F(HeardEffects, DrawBothPassesOfAFrameAlike)
{
    music.tempo175.step = 0.05f;
    constexpr int Points = 210;
    for (const QString name : {"Wobble", "Dots", "Dots Bright", "Dots White", "Dots Pulse A"}) {
        const auto effects = zqFilterFactory::instance()->create({name});
        zqFilterManager filters;
        filters.setGlobalFilter(effects.front().get());
        for (int frame = 0; frame < 3; ++frame) {
            zqVertexFrame points;
            for (int i = 0; i < 2 * Points; ++i)
                points.emplace_back(std::cos(0.03f * float(i % Points)), std::sin(0.03f * float(i % Points)), 1, 0, 0);
            filters.processEffects(points, 2);
            int apart = 0;
            for (int i = 1; i < Points; ++i)
                apart += std::hypot(points[i].x() - points[Points + i].x(), points[i].y() - points[Points + i].y())
                        > 1e-4f
                    || points[i].r() != points[Points + i].r();
            EXPECT_EQ(apart, 0) << name.toStdString();
        }
    }
}
