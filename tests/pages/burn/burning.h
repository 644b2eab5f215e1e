#pragma once

#include "../../figures/support/Stage.h"
#include "zqBurner.h"

#include <gtest/gtest.h>

struct BurnRecord
{
    double points = 0; ///< until the end, in whole frames
    double expected = 0; ///< by the estimate
    float worstProgress = 0; ///< how far it was from the part of the time
};

/// Burns all of it. `see` gets each lit point, and has to do with whole power only.
template <typename See> BurnRecord burnAll(Stage& stage, zqBurner& burner, See see)
{
    constexpr double PointsPerSecond = 30000;
    BurnRecord burn;
    burn.expected = double(burner.estimate()) * PointsPerSecond;
    burner.beginBurn();
    while (burner.state() == zqBurner::Running) {
        const zqVertexFrame& frame = stage.nextFrame();
        for (const zqVertex& point : frame) {
            if (point.isBlank())
                continue;
            EXPECT_EQ(point.r() + point.g() + point.b(), 3);
            see(point);
        }
        burn.points += double(frame.size());
        if (burner.state() == zqBurner::Running)
            burn.worstProgress
                = std::max(burn.worstProgress, std::fabs(burner.progress() - float(burn.points / burn.expected)));
        if (burn.points > 2 * burn.expected + 1000) {
            ADD_FAILURE() << "it never ends";
            break;
        }
    }
    return burn;
}
