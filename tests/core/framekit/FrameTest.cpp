#include "framekit.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace framekit;

namespace {

Point dark(float x, float y)
{
    return {x, y, 0, 0, 0, 0};
}

Point lit(float x, float y, uint8_t red = 255)
{
    return {x, y, red, 0, 0, 255};
}

/// Length of all lines that lead to a lit (or dark) point.
float travel(const Frame& frame, bool isLit)
{
    float length = 0;
    for (size_t i = 1; i < frame.points.size(); ++i)
        if (frame.points[i].isBlank() != isLit)
            length += std::hypot(frame.points[i].x - frame.points[i - 1].x, frame.points[i].y - frame.points[i - 1].y);
    return length;
}

Frame frameOf(std::vector<Point> points)
{
    Frame frame;
    frame.points = std::move(points);
    return frame;
}
} // namespace

TEST(Frame, InterpolatesLongLinesOnly)
{
    Frame frame = frameOf({dark(0, 0), lit(1, 0), dark(1, 1), lit(1, 0.95f)});
    interpolate(frame, 0.1f, 0.5f);
    EXPECT_EQ(frame.points.size(), 1u + 10 + 2 + 1);
    EXPECT_FLOAT_EQ(frame.points[5].x, 0.5f);
    EXPECT_FALSE(frame.points[5].isBlank());
    EXPECT_TRUE(frame.points[11].isBlank());

    interpolate(frame, 0, std::nanf(""));
    EXPECT_EQ(frame.points.size(), 14u) << "no step, no new points";
}

TEST(Frame, MaskCutsLinesAtTheBorder)
{
    const std::vector<Point> window{lit(-0.5f, -0.5f), lit(0.5f, -0.5f), lit(0.5f, 0.5f), lit(-0.5f, 0.5f)};
    Frame inside = frameOf({dark(-1, 0), lit(1, 0)});
    Frame outside = inside;
    mask(inside, window, true);
    mask(outside, window, false);
    EXPECT_FLOAT_EQ(travel(inside, true), 1);
    EXPECT_FLOAT_EQ(travel(outside, true), 1);
    EXPECT_FLOAT_EQ(inside.points[1].x, -0.5f);
    EXPECT_TRUE(inside.points[1].isBlank());
    EXPECT_FALSE(outside.points[1].isBlank());
}

TEST(Frame, OptimizeShortensDarkTravelAndKeepsTheDrawing)
{
    Frame frame = frameOf({
        dark(0, 0), lit(0.1f, 0, 10), lit(0.2f, 0, 20), // left to right at the bottom
        dark(0, 1), lit(0.2f, 1, 30), // far away
        dark(0.4f, 0), lit(0.2f, 0, 40), // right to left, ends where the first one does
    });
    const float litBefore = travel(frame, true);
    optimize(frame, 1);
    EXPECT_NEAR(travel(frame, true), litBefore, 1e-5f);
    EXPECT_NEAR(travel(frame, false), std::hypot(0.2f, 1.0f), 1e-5f);
    // The reversed stroke keeps the colour of its line, and shines from its start.
    EXPECT_EQ(frame.points[6].red, 40);
    EXPECT_FLOAT_EQ(frame.points[6].x, 0.2f);
    EXPECT_EQ(frame.points[7].red, 40);
    EXPECT_FLOAT_EQ(frame.points[7].x, 0.4f);
}
