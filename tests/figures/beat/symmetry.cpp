#include "../support/Stage.h"
#include "zq2dSymmetryVisualizer.h"

#include <cmath>
#include <gtest/gtest.h>

/// How far some lit points of a frame lie from those of another one, on average.
static float wayTo(const zqVertexFrame& other, const zqVertexFrame& frame)
{
    constexpr size_t Step = 16;
    float way = 0;
    int count = 0;
    for (size_t i = 0; i < frame.size(); i += Step) {
        if (frame[i].isBlank())
            continue;
        float nearest = 2;
        for (const zqVertex& point : other)
            if (!point.isBlank())
                nearest = std::min(nearest, std::hypot(point.x() - frame[i].x(), point.y() - frame[i].y()));
        way += nearest;
        ++count;
    }
    return count > 0 ? way / float(count) : 0;
}

TEST(Symmetry, TurnsRoundWithoutALeap)
{
    constexpr double SecondsOfATurn = 30;
    Stage stage;
    stage.show<zq2dSymmetryVisualizer>(zq2dSymmetryVisualizer::Settings());
    stage.play(6);
    stage.music.volume = 0; // each kick would crack the whips
    zqVertexFrame last = stage.play(4);
    for (const double end = stage.seconds() + SecondsOfATurn; stage.seconds() < end;) {
        const zqVertexFrame& frame = stage.nextFrame();
        ASSERT_LT(wayTo(last, frame), 0.05f) << stage.seconds();
        last = frame;
    }
}
