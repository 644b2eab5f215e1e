#include "zqColorCurve.h"
#include "zqColorUtil.h"
#include "zqGradient.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(ColorUtil, PacksHues)
{
    const struct
    {
        float hue, saturation, value;
        unsigned color;
    } cases[] = {
        {0, 1, 1, 0xFF0000},
        {60, 1, 1, 0xFFFF00},
        {120, 1, 1, 0x00FF00},
        {180, 1, 1, 0x00FFFF},
        {240, 1, 1, 0x0000FF},
        {300, 1, 1, 0xFF00FF},
        {360, 1, 1, 0xFF0000}, // a whole turn is red again
        {-30, 1, 1, 0xFF007F},
        {240, 0.5f, 1, 0x7F7FFF},
        {120, 1, 0.5f, 0x007F00},
        {NAN, 1, 1, 0xFF0000},
    };
    for (const auto& c : cases)
        EXPECT_EQ(zqColorUtil::colorHSV(c.hue, c.saturation, c.value), c.color) << c.hue;

    EXPECT_EQ(zqColorUtil::colorForStep(0.4f, 0), 0x0066FFu);
    EXPECT_EQ(zqColorUtil::colorForStep(0, 0), 0xFF0000u);
    EXPECT_EQ(zqColorUtil::colorForStep(-7.5f, 0), 0x00FFFFu);
}

TEST(ColorUtil, BlendsChannelByChannel)
{
    EXPECT_EQ(zqColorUtil::lerpInt(0x102030, 0xFF0010, 0), 0x102030);
    EXPECT_EQ(zqColorUtil::lerpInt(0x102030, 0xFF0010, 0.5f), 0x871020);
    EXPECT_EQ(zqColorUtil::lerpInt(0x102030, 0xFF0010, 7), 0xFF0010);
}

TEST(ColorUtil, KeepsAColourOnItsWayThroughHsv)
{
    for (unsigned color = 0; color <= 0xFFFFFF; color += 0x01070B) {
        const float channels[] = {(color >> 16 & 0xFF) / 255.f, (color >> 8 & 0xFF) / 255.f, (color & 0xFF) / 255.f};
        float r = channels[0], g = channels[1], b = channels[2];
        zqColorUtil::hueShift(r, g, b, 1);
        // The hue circle ends a degree before red, and channels come in whole bytes.
        EXPECT_NEAR(r, channels[0], 0.025f) << std::hex << color;
        EXPECT_NEAR(g, channels[1], 0.025f) << std::hex << color;
        EXPECT_NEAR(b, channels[2], 0.025f) << std::hex << color;
    }
    float r = 1, g = 0, b = 0;
    zqColorUtil::hueSet(r, g, b, 2.0f / 3);
    EXPECT_LT(r + g, 0.05f);
    EXPECT_EQ(b, 1);
}

TEST(ColorUtil, HasAWheelOf1536Steps)
{
    const struct
    {
        int step;
        unsigned color;
    } cases[] = {{0, 0xFF0000}, {256, 0xFFFF00}, {512 + 1536, 0x00FF00}, {-512, 0x0000FF}};
    for (const auto& c : cases)
        EXPECT_EQ(zqColorUtil::wheel(c.step), c.color) << c.step;
}

TEST(ColorCurve, BendsBetweenItsEnds)
{
    const zqColorCurve straight{0.2f, 0.8f, 0}, dim{0, 1, -0.5f}, flat{0, 1, -1};
    EXPECT_FLOAT_EQ(straight.get(0), 0.2f);
    EXPECT_FLOAT_EQ(straight.get(0.5f), 0.5f);
    EXPECT_FLOAT_EQ(straight.get(1), 0.8f);
    EXPECT_FLOAT_EQ(dim.get(0.75f), 0.25f);
    EXPECT_TRUE(std::isfinite(flat.get(1)));
}

TEST(Gradient, ColoursAPointByItsProjection)
{
    const zqGradient gradient({0, 0}, {2, 0}, {{1, 0x0000FF}, {0.5f, 0x00FF00}, {0, 0xFF0000}});
    EXPECT_EQ(gradient.getColor(-5, 3), 0xFF0000u);
    EXPECT_EQ(gradient.getColor(1, -9), 0x00FF00u);
    EXPECT_EQ(gradient.getColor(1.5f, 0), 0x007F7Fu);
    EXPECT_EQ(gradient.getColor(5, 0), 0x0000FFu);

    zqGradient moved = gradient;
    moved.scale(0.5f, 1);
    moved.rotate(1.57079633f);
    moved.translate({0, 10});
    EXPECT_EQ(moved.getColor(0, 10.75f), 0x007F7Fu);

    EXPECT_FALSE(zqGradient().isValid());
    EXPECT_EQ(zqGradient({1, 1}, {1, 1}, {{0, 0x10}, {1, 0x20}}).getColor(3, 3), 0x20u);
}
