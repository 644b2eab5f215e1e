#pragma once

#include "zqVAData.h"
#include "zqVASpeed.h"

#include <array>

/// One rosette.
struct zqCircleBasicElementData
{
    int geometry = 0; ///< lobes; 0 for a circle
    int rotateX = 0; ///< speeds of its two turns
    int rotateY = 0;

    template <class Self> static auto values(Self& self) { return std::tie(self.geometry, self.rotateX, self.rotateY); }
};

/// A parameter set of the Shapes.
struct zqCircleBasicData
{
    zqVABaseData base;
    std::array<zqCircleBasicElementData, 3> elements;

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.base, self.elements[0], self.elements[1], self.elements[2]);
    }

    /// The music scales the first element, the first two, or all.
    bool isLoudnessLinked(int element) const { return element < base.audioLink; }
    /// Of an element's turn: its slider's value is `rotate`.
    zqVASpeed speed(int rotate) const
    {
        constexpr int RotateStep = 2; ///< slider values that make a difference
        const bool isLinked = base.bpmLink != 0;
        return {rotate / RotateStep, 1, isLinked, !isLinked && rotate == 0};
    }
};
