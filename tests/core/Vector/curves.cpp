#include "zq3dBezierCurve.h"
#include "zqBezierCurveDrawer.h"
#include "zqColorEffect.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

const zqBezierCurve Arch({0, 0}, {1, 0}, {0, 1}, {1, 1});

zqBezierCurveObject objectOf(std::vector<zqBezierCurve> curves, unsigned color = 0xFFFFFF)
{
    zqBezierPath path(std::move(curves));
    path.setColor(color);
    return zqBezierCurveObject({path});
}
} // namespace

TEST(BezierCurve, MeasuresAnewAfterAChange)
{
    zqBezierCurve curve = zqBezierCurve::line({0, 0}, {3, 4});
    EXPECT_NEAR(curve.length(100), 5, 1e-4f);
    curve.scale(2);
    EXPECT_NEAR(curve.length(100), 10, 1e-4f);
    curve.scaleY(0);
    EXPECT_NEAR(curve.length(100), 6, 1e-4f);
    curve.setStart(curve.end());
    EXPECT_NEAR(curve.length(2), 0, 1e-4f);
    EXPECT_GT(curve.length(100), 0) << "another count of samples measures again";
}

TEST(BezierCurve, BoundsHoldTheCurveAndNotItsControls)
{
    const zqRect bounds = Arch.bounds();
    EXPECT_FLOAT_EQ(bounds.top(), 0.75f);
    EXPECT_FLOAT_EQ(bounds.bottom(), 0);
    EXPECT_FLOAT_EQ(bounds.width(), 1);
    const zqRect flat = zqBezierCurve::line({1, 2}, {-1, 2}).bounds();
    EXPECT_FLOAT_EQ(flat.left(), -1);
    EXPECT_FLOAT_EQ(flat.height(), 0);
}

TEST(BezierCurve, MeasuresInSpace)
{
    const zq3dBezierCurve curve{{0, 0, 0}, {0, 0, 3}, {0, 0, 1}, {0, 0, 2}};
    EXPECT_FLOAT_EQ(curve.length(10), 3);
    EXPECT_FLOAT_EQ(curve.length(1), 0);
    EXPECT_FLOAT_EQ(curve.getPoint(0.5f).z, 1.5f);
}

TEST(BezierCurveObject, KeepsItsBoundsTrue)
{
    zqBezierCurveObject object = objectOf({Arch});
    EXPECT_FLOAT_EQ(object.dim().width(), 1);
    object.moveTo({-1, -1});
    EXPECT_FLOAT_EQ(object.dim().right(), 0);
    object.setUnitedCoordinates(true);
    EXPECT_FLOAT_EQ(object.dim().left(), 0);
    EXPECT_FLOAT_EQ(object.dim().width(), 0.5f);
    object.add({zqBezierPath({zqBezierCurve::line({0, 0}, {2, 2})})});
    EXPECT_FLOAT_EQ(object.dim().width(), 2);
    EXPECT_EQ(object.totalPoints(), 2);
}

TEST(BezierCurveDrawer, SamplesByLengthWithinItsLimits)
{
    const struct
    {
        float length;
        size_t points;
    } cases[] = {{0.001f, 3}, {0.205f, 20}, {0.9f, 30}};
    for (const auto& c : cases) {
        const auto lines
            = zqBezierCurveDrawer().getDrawingData(objectOf({zqBezierCurve::line({0, 0}, {c.length, 0})}), false);
        ASSERT_EQ(lines.size(), 1u);
        EXPECT_EQ(lines[0].size(), c.points) << c.length;
        EXPECT_FLOAT_EQ(lines[0].back().x, c.length);
    }
}

TEST(BezierCurveDrawer, LeavesOutWhatLiesOutside)
{
    const zqBezierCurveDrawer drawer;
    EXPECT_TRUE(drawer.getDrawingData(objectOf({zqBezierCurve::line({2, 0}, {3, 0})}), false).empty());
    const auto lines = drawer.getDrawingData(objectOf({zqBezierCurve::line({0, 0}, {3, 0})}), false);
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_LE(lines[0].back().x, 1.05f);
}

TEST(BezierCurveDrawer, SafeDrawingsKeepToTheLimit)
{
    const zqBezierCurveObject one = objectOf({zqBezierCurve::line({0, 0}, {1, 0})});
    zqBezierCurveObject many;
    for (int i = 0; i < 200; ++i)
        many.add(one.data());
    const auto lines = zqBezierCurveDrawer().getDrawingData(many, true);
    EXPECT_EQ(lines.size(), 200u);
    EXPECT_EQ(lines[132].size(), 30u);
    EXPECT_EQ(lines[133].size(), 10u);
    EXPECT_EQ(lines[199].size(), 1u);
    EXPECT_EQ(zqBezierCurveDrawer().getDrawingData(many, false)[199].size(), 30u);
}

TEST(BezierCurveDrawer, BezierStripEndsWhereItsPathDoes)
{
    const zqBezierCurve second = zqBezierCurve::line({1, 0}, {0.5f, 0.5f});
    const auto strips = zqBezierCurveDrawer().getBezierData(objectOf({Arch, second}, 0x123456), false);
    ASSERT_EQ(strips.size(), 1u);
    ASSERT_EQ(strips[0].size(), 7u);
    EXPECT_FLOAT_EQ(strips[0][3].x, 1);
    EXPECT_FLOAT_EQ(strips[0][6].x, 0.5f);
    EXPECT_EQ(strips[0][6].color, 0x123456u);
}

TEST(BezierCurveDrawer, GradientColoursEachPoint)
{
    zqBezierPath path({zqBezierCurve::line({0, 0}, {1, 0})});
    path.setGradient({{0, 0}, {1, 0}, {{0, 0x000000}, {1, 0x0000FF}}});
    zqBezierCurveObject object({path});
    object.setUnitedCoordinates(true);
    const auto lines = zqBezierCurveDrawer().getDrawingData(object, false);
    EXPECT_EQ(lines.at(0).front().color, 0u);
    EXPECT_EQ(lines.at(0).back().color, 0xFFu) << "the gradient moves with the drawing";
}

TEST(ColorEffect, RainbowRunsDownTheDrawing)
{
    const zqColorEffectThree effect(120);
    const zqRect square(0, 0, 1, 1);
    EXPECT_EQ(effect.getColor({0, 1}, square), 0xFF0000u);
    EXPECT_EQ(effect.getColor({0, -1}, square), 0x00FF00u);
    EXPECT_EQ(effect.getColor({0, 0}, {}), 0xFF0000u) << "a drawing without height has one colour";
}
