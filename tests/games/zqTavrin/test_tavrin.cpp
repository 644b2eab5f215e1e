#include "zqColourSpline.h"
#include "zqLaserFont.h"
#include "zqSpline.h"
#include "zqVec2.h"

#include <QString>

#include <gtest/gtest.h>

using namespace zqTavrin;

TEST(Spline, ARingPassesItsPointsAndCloses)
{
    const std::vector<zqVec2> square{{0, 0}, {1, 0}, {1, 1}, {0, 1}};
    for (size_t i = 0; i < square.size(); ++i)
        EXPECT_NEAR(pointOnRing(square, float(i) / 4).distance(square[i]), 0, 1e-5);
    EXPECT_NEAR(pointOnRing(square, 1).distance(square[0]), 0, 1e-5);
    const zqVec2 onTheWayBack = pointOnRing(square, 0.875f);
    EXPECT_LT(onTheWayBack.x, 0);
    EXPECT_NEAR(onTheWayBack.y, 0.5f, 1e-5);
}

TEST(Colours, ARingOfColoursStaysWithinALight)
{
    const zqColourSpline rainbow({0x9400D3, 0x4B0082, 0x0000FF, 0x00FF00, 0xFFFF00, 0xFF7F00, 0xFF0000});
    EXPECT_EQ(rainbow.colourAt(0), 0x9400D3U);
    EXPECT_EQ(rainbow.colourAt(1), 0x9400D3U);
    EXPECT_EQ(rainbow.colourAt(-6.0f / 7) & 0xFF0000U, 0x4B0000U);
}

TEST(Colours, RandomOnesAreNeitherDarkNorWhite)
{
    for (int i = 0; i < 1000; ++i) {
        const unsigned colour = randomColour();
        const auto [low, high] = std::minmax({colour >> 16 & 255, colour >> 8 & 255, colour & 255});
        EXPECT_GT(high, 170U);
        EXPECT_LT(low, 50U);
    }
}

TEST(LaserFont, MeasuresTextWithoutTheGapBehindIt)
{
    EXPECT_FLOAT_EQ(zqLaserFont().getStringAABB("AB").width(), 35);
    EXPECT_FLOAT_EQ(zqLaserFont().getStringAABB("A").height(), 25);
    EXPECT_FLOAT_EQ(zqLaserFont().getStringAABB("").width(), 0);
}
