#include "RunningEffect.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(Tiles, VanishOneAfterTheOther)
{
    RunningEffect effect("Tiles A");
    const struct
    {
        float seconds;
        float x, y; ///< of the tile that is gone
    } cases[] = {{0.5f, -1, 1}, {2.5f, 1, 1}, {4.5f, 1, -1}, {6.5f, -1, -1}, {8.5f, -1, 1}};
    for (const auto& c : cases) {
        effect.runTo(c.seconds);
        for (const float size : {0.01f, 0.5f, 1.f, 1.5f}) // near the middle, and to the edge and beyond
            for (const float x : {-1.f, 1.f})
                for (const float y : {-1.f, 1.f})
                    EXPECT_EQ(effect.at(size * x, size * y).isBlank(), x == c.x && y == c.y)
                        << c.seconds << ' ' << size * x << ' ' << size * y;
    }
}

TEST(ColorSweep, ColoursOppositeWedgesAlikeAndMovesNothing)
{
    RunningEffect effect("Color Sweep A");
    effect.runTo(0.9f); // half of the first beat
    const auto at = [&](float degrees) {
        const float angle = degrees * float(M_PI) / 180;
        const zqVertex point = effect.at(std::cos(angle), std::sin(angle), 1, 0.5f, 0.2f);
        EXPECT_FLOAT_EQ(point.x(), std::cos(angle));
        EXPECT_FLOAT_EQ(point.y(), std::sin(angle));
        return std::array{point.r(), point.g(), point.b()};
    };
    EXPECT_EQ(at(45), at(225));
    EXPECT_EQ(at(135), at(315));
    EXPECT_NE(at(45), at(135));
}

TEST(BeatZoom, RestsSmallInSilence)
{
    const std::pair<const char*, float> cases[]
        = {{"Beat Zoom 1", 0.75f}, {"Beat Zoom 2", 0.75f}, {"Beat Zoom 3", 0.6125f}};
    for (const auto& [name, size] : cases)
        EXPECT_FLOAT_EQ(RunningEffect(name).at(1, 1).x(), size) << name;
}

TEST(Distortions, KeepALargePictureInTheFrame)
{
    for (const char* name :
        {"Beat Fish Eye", "Warp Circle", "Warp Square", "Warp Clover", "Warp Diamond", "Lens Round"}) {
        RunningEffect effect(name);
        for (int moment = 0; moment < 20; ++moment) {
            effect.runTo(0.1f * float(moment));
            for (float along = -1; along <= 1; along += 0.125f)
                for (const zqVertex& point : {effect.at(along, 1), effect.at(-1, along)})
                    EXPECT_LE(std::max(std::fabs(point.x()), std::fabs(point.y())), 1.0001f) << name << ' ' << along;
        }
    }
}

TEST(Distortions, LayNoPartOfThePictureOnOnePoint)
{
    static constexpr float Step = 0.05f;
    RunningEffect pinch("Lens Pinch");
    for (float x = -1; x < 1; x += Step) {
        for (float y = -1; y < 1; y += Step) {
            const zqVertex point = pinch.at(x, y);
            const zqVertex next = pinch.at(x + Step, y);
            EXPECT_GT(std::hypot(next.x() - point.x(), next.y() - point.y()), Step / 4) << x << ' ' << y;
        }
    }
}

TEST(Distortions, DontTearALine)
{
    RunningEffect lens("Lens Warp");
    RunningEffect grid("Pixelize B");
    zqVertex bent = lens.at(-1, -0.7f);
    zqVertex onGrid = grid.at(-1, -0.7f);
    for (float x = -1; x < 1; x += 0.005f) {
        const zqVertex nextBent = lens.at(x, 0.7f * x);
        EXPECT_LT(std::hypot(nextBent.x() - bent.x(), nextBent.y() - bent.y()), 0.05f) << x;
        bent = nextBent;
        const zqVertex nextOnGrid = grid.at(x, 0.7f * x);
        EXPECT_TRUE(nextOnGrid.x() == onGrid.x() || nextOnGrid.y() == onGrid.y()) << "off the grid's lines at " << x;
        onGrid = nextOnGrid;
    }
}
