#include "zqAnimatedAngle.h"
#include "zqBezierPath.h"
#include "zqClamp.h"
#include "zqMathStat.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>
#include <gtest/gtest.h>
#include <set>

static constexpr float Pi = zqMaths::Pi;

TEST(Maths, KeepsValuesWithinAPeriod)
{
    const struct
    {
        float x, min, max, result;
    } cases[] = {
        {0.5f, 0, 1, 0.5f},
        {1, 0, 1, 1},
        {2.25f, 0, 1, 0.25f},
        {-0.25f, 0, 1, 0.75f},
        {725, 0, 360, 5},
        {-190, -180, 180, 170},
        {5, 2, 2, 2},
        {NAN, 1, 2, 1},
        {INFINITY, 1, 2, 1},
    };
    for (const auto& c : cases)
        EXPECT_FLOAT_EQ(zqMaths::periodIntervalKeeper(c.x, c.min, c.max), c.result) << c.x;
}

TEST(Maths, MapsBetweenRanges)
{
    EXPECT_FLOAT_EQ(zqMaths::map(15, 10, 20, 0, 1, true), 0.5f);
    EXPECT_FLOAT_EQ(zqMaths::map(25, 10, 20, 1, 0, true), 0);
    EXPECT_FLOAT_EQ(zqMaths::map(25, 10, 20, 0, 1, false), 1.5f);
    EXPECT_FLOAT_EQ(zqMaths::map(5, 3, 3, 7, 9, true), 7);
    EXPECT_DOUBLE_EQ(zqMaths::adjustToRange(5, 0, 10, 100, 0, 1, 2), 0.5);
    EXPECT_DOUBLE_EQ(zqMaths::adjustToRange(55, 0, 10, 100, 0, 1, 2), 1.5);
    for (const float ends : {0.f, 1.f}) {
        EXPECT_NEAR(zqMaths::normExp(ends, 2), ends, 1e-5f);
        EXPECT_NEAR(zqMaths::normLog(ends, 2), ends, 1e-5f);
    }
    EXPECT_LT(zqMaths::normExp(0.5f, 1), 0.5f);
    EXPECT_GT(zqMaths::normLog(0.5f, 1), 0.5f);
    EXPECT_TRUE(zqMaths::isValueNearFrom(100, 104, 5));
    EXPECT_FALSE(zqMaths::isValueNearFrom(100, 105, 5));
    EXPECT_TRUE(zqMaths::isValueNearFrom(0, 0.004f, 5));
}

TEST(Maths, LimitsValuesAndRefusesNonNumbers)
{
    EXPECT_EQ(clampf(5, 3, 1), 3);
    EXPECT_EQ(clampf(-5, 3, 1), 1);
    EXPECT_EQ(clampf(NAN, 3, 1), 1);
    EXPECT_EQ(clamp01(NAN), 0);
    EXPECT_EQ(clamp01(INFINITY), 1);
}

TEST(Maths, StepsStayInsideTheRange)
{
    for (int i = 0; i < 1000; ++i) {
        const float fromBottom = zqMaths::rndFloatBetweenWithInterval(-1, 1, -1, 20, 30);
        EXPECT_GE(fromBottom, -0.6001f);
        EXPECT_LE(fromBottom, -0.3999f);
        const float fromMiddle = std::fabs(zqMaths::rndFloatBetweenWithInterval(-1, 1, 0, 20, 90));
        EXPECT_GE(fromMiddle, 0.3999f);
        EXPECT_LE(fromMiddle, 1);
    }
}

TEST(Maths, TellsPlaces)
{
    const std::vector<zqVec2> notched{{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};
    EXPECT_TRUE(zqMaths::isPointInPolygon(notched, {0.5f, 2}));
    EXPECT_FALSE(zqMaths::isPointInPolygon(notched, {2, 2}));
    EXPECT_FALSE(zqMaths::isPointInPolygon(std::vector<zqVec2>(), {0, 0}));

    const zqRect united = zqMaths::laserToUnitedCoords(zqRect(-1, -0.5f, 2, 1));
    EXPECT_FLOAT_EQ(united.width(), 1);
    EXPECT_FLOAT_EQ(united.bottom(), 0.25f);
    EXPECT_FLOAT_EQ(zqMaths::unitedToLaserCoords(united).height(), 1);
}

TEST(Vectors, TurnCounterClockwise)
{
    zqVec2 v{2, 0};
    v.rotate(Pi / 2);
    EXPECT_EQ(v, zqVec2(0, 2));
    EXPECT_EQ(zqVec2::zero.normalize(), zqVec2());
    for (const float angle : {-2.f, -0.5f, 0.5f, 3.f})
        EXPECT_NEAR(std::remainder(zqVec2(std::cos(angle), std::sin(angle)).toRadians() - angle, 2 * Pi), 0, 1e-5f);

    const zqVec3 turned = zqVec3::rotate3d({1, 0, 0}, Pi / 2, {0, 0, 3});
    EXPECT_NEAR(turned.distance({0, 1, 0}), 0, 1e-5f);
    EXPECT_NEAR(zqVec3(0, 0, 1).rotate3d({0, 1, 0}, -3 * Pi / 2).distance({1, 0, 0}), 0, 1e-5f);
    EXPECT_EQ(zqVec3::rotate3d({1, 2, 3}, 1, {}).distance({1, 2, 3}), 0);
}

TEST(AnimatedAngle, SwingsOrTurnsRound)
{
    zqAnimatedAngle swinging{0.9f, 0.2f, 1};
    swinging.update(0, 1, false);
    EXPECT_FLOAT_EQ(swinging.value, 0.7f);
    EXPECT_EQ(swinging.direction, -1);

    zqAnimatedAngle turning{0.9f, 0.2f, 1};
    turning.update(0, 1, true);
    EXPECT_NEAR(turning.value, 0.1f, 1e-5f);

    float angle = 6;
    EXPECT_NEAR(angleIncrement(angle, 1), 7 - 2 * Pi, 1e-5f);
    EXPECT_NEAR(angleIncrement(angle, -1), 6, 1e-5f);
}

TEST(MathStat, SkipsZerosWhereAsked)
{
    float values[] = {0, 2, 4, 4, 0};
    EXPECT_EQ(zqMathStat::countNotNullValues(values, 5), 3);
    EXPECT_FLOAT_EQ(zqMathStat::getFloatAverage(values, 5), 2);
    EXPECT_FLOAT_EQ(zqMathStat::getFloatNotNullAverage(values, 5), 10.f / 3);
    EXPECT_FLOAT_EQ(zqMathStat::getFloatDeviation(values, 5, 2), std::sqrt(16.f / 5));
    EXPECT_EQ(zqMathStat::getKeyForMaxFloatValue(values, 5), 2);
    EXPECT_EQ(zqMathStat::getMaxFloatValue(values, 5), 4);
    EXPECT_EQ(zqMathStat::getFloatNotNullAverage(values, 1), 0);
    EXPECT_EQ(zqMathStat::getMinFloatValue(nullptr, 0), 0);
    zqMathStat::normalizeBuffer(values, 5, 4);
    EXPECT_EQ(values[2], 1);
}

TEST(RandomGenerator, DrawsEveryValueOfTheRange)
{
    auto* random = zqRandomGenerator::instance();
    std::set<int> drawn;
    for (int i = 0; i < 1000; ++i) {
        drawn.insert(random->generate(-2, 2));
        const float part = random->rand01();
        ASSERT_GE(part, 0);
        ASSERT_LT(part, 1);
    }
    EXPECT_EQ(drawn, (std::set<int>{-2, -1, 0, 1, 2}));
    EXPECT_EQ(random->generate(5, 5), 5);
}

TEST(Maths, TurnsVectorPathsIntoPolylines)
{
    std::vector<zqBezierPath> paths(2);
    paths[0].add(zqBezierCurve::line({0, 0}, {1, 0}));
    paths[0].add(zqBezierCurve::line({1, 0}, {1, 0.01f}));
    zqMaths::scaleSvgBezierCurves(paths, 2);
    const auto lists = zqMaths::svgBezierToPointLists(paths, 10.01f);
    ASSERT_EQ(lists.size(), 2u);
    ASSERT_EQ(lists[0].size(), 20u + 4u); // a short curve still gets four points
    EXPECT_EQ(lists[0][19], zqVec2(2, 0));
    EXPECT_EQ(lists[0].back(), zqVec2(2, 0.02f));
    EXPECT_TRUE(lists[1].empty());
}
