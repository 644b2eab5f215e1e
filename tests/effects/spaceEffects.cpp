#include "RunningEffect.h"
#include "zqSineCurve.h"

#include <cmath>
#include <gtest/gtest.h>

static float distance(const zqVertex& a, const zqVertex& b)
{
    return std::hypot(a.x() - b.x(), a.y() - b.y());
}

TEST(SpaceEffects, MoveThePictureWithoutJumps)
{
    constexpr int PointsPerLook = 30;
    constexpr float Seconds = 24;
    for (const char* name : {"3D Spin", "3D Flip A", "3D Flip B", "3D Tumble A", "3D Tumble B", "3D Globe A",
             "3D Globe B", "3D Gyro A", "3D Gyro B", "3D Cube A", "3D Cube B", "3D Flag", "3D Jellyfish", "3D Twist A",
             "3D Twist B", "3D Twist C", "3D Column", "3D Magic Carpet"}) {
        RunningEffect effect(name);
        zqVertex last;
        float way = 0;
        float longestStep = 0;
        for (int i = 0; i < int(Seconds * 30000 / PointsPerLook); ++i) {
            effect.runTo(float(i * PointsPerLook) / 30000);
            const zqVertex now = effect.at(0.5f, 0.3f);
            if (!last.isBlank() && !now.isBlank()) {
                way += distance(last, now);
                longestStep = std::max(longestStep, distance(last, now));
            }
            last = now;
        }
        EXPECT_GT(way, 0.3f) << name;
        EXPECT_LT(longestStep, 0.02f) << name;
    }
}

TEST(SpaceEffects, KeepTheirPaceWithoutATempo)
{
    const struct
    {
        const char* name;
        float seconds;
        float x; ///< of what began at 1
    } cases[] = {{"3D Spin", 2, -1}, {"3D Spin", 6, 1}, {"3D Spin", 9, 1}, {"3D Spin", 12, -1}, {"3D Flip A", 2.5f, 1},
        {"3D Tumble A", 4, 1}, {"3D Cube A", 3, 1}, {"3D Cube B", 10.11f, 1}};
    for (const auto& c : cases) {
        RunningEffect effect(c.name);
        const zqVertex first = effect.at(0.6f, 0);
        effect.runTo(c.seconds);
        EXPECT_NEAR(effect.at(0.6f, 0).x(), c.x * first.x(), 0.01f) << c.name << " at " << c.seconds;
    }
}

TEST(SineCurve, IsMeasuredAlongItsLength)
{
    zqSineCurve curve;
    curve.set(4, 0.3f, 0.075f, 2);
    float x, y;
    curve.at(0, x, y);
    for (int i = 1; i < 64; ++i) {
        const float lastX = x;
        const float lastY = y;
        curve.at(float(i) / 64, x, y);
        EXPECT_NEAR(std::hypot(x - lastX, y - lastY), 0.5f / 64, 0.0005f) << i;
    }
}
