#pragma once

#include "zqVAData.h"
#include "zqVASpeed.h"

#include <array>

/// The movement along one axis.
struct zqOscillatorElementData
{
    int amplitude = 0; ///< percent
    int frequency = 0; ///< waves along the figure
    int phase = 0; ///< speed at which the wave runs
    int rotate = 0; ///< speed at which the figure turns about the axis

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.amplitude, self.frequency, self.phase, self.rotate);
    }
};

/// A parameter set of the Synth.
struct zqOscillatorData
{
    zqVABaseData base;
    zqOscillatorElementData oscX;
    zqOscillatorElementData oscY;
    zqOscillatorElementData oscZ;

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.base, self.oscX, self.oscY, self.oscZ);
    }

    /// @name By axis: 0 for x, 1 for y, 2 for z
    std::array<zqOscillatorElementData, 3> oscillators() const { return {oscX, oscY, oscZ}; }
    bool isLoudnessLinked(int axis) const;
    bool isAllLoudnessLinked() const;
    zqVASpeed phaseSpeed(int axis) const;
    zqVASpeed rotateSpeed(int axis) const;
};
