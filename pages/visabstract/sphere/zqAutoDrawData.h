#pragma once

#include "zqVAData.h"
#include "zqVASpeed.h"

#include <array>

/// A pen that travels over the ball, and the trail that it leaves.
struct zqAutoDrawElementData
{
    int rayVariation = 0; ///< percent by which the pen may leave the ball, half of that way inward
    std::array<int, 2> draw{}; ///< speeds of the pen about x and y
    std::array<int, 3> rotate{}; ///< speeds at which the trail turns about its axes

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.rayVariation, self.draw[0], self.draw[1], self.rotate[0], self.rotate[1], self.rotate[2]);
    }
};

/// A parameter set of the Sphere.
struct zqAutoDrawComData
{
    static constexpr int DrawerCount = 3;
    enum BpmLink
    {
        NoBpmLink,
        BpmRotationABC,
        BpmRotationDrawABC
    };

    zqVABaseData base;
    std::array<zqAutoDrawElementData, DrawerCount> drawers;
    int signDrawChange = 0; ///< the pens go the other way every 1, 2, 4 or 8 beats; 0 for never
    int rayTimingVariationLink = 0; ///< the pens change their distance every 1, 2 or 4 beats; 0 for all the time

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.base, self.drawers[0], self.drawers[1], self.drawers[2]);
    }

    /// The music scales one trail, or all.
    bool isLoudnessLinked(int drawer) const;
    zqVASpeed rotateSpeed(int drawer, int axis) const;
    /// Of a pen. Its z axis has no slider: only the beat turns it.
    zqVASpeed drawSpeed(int drawer, int axis) const;
    /// How far the pens jump off the ball from frame to frame: their mean variation, 0 to 1.
    float raggedness() const;
    /// A pen that rests draws nothing.
    bool isAtRest(int drawer) const;
    /// The same with pens that go at speeds of their own, if all of them rest: there is always something to see.
    zqAutoDrawComData awake() const;
};

/// For the turns of the trails, the distance of the pens, and their ways.
inline std::array<int, 3> beatSteps(const zqAutoDrawComData& data)
{
    return {data.base.signChange, data.rayTimingVariationLink, data.signDrawChange};
}
