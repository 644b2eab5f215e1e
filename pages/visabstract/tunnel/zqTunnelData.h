#pragma once

#include "zqVAData.h"
#include "zqVASpeed.h"

#include <array>

/// The tube and its rings.
struct zqTunnelElementData
{
    static constexpr int Circle = 5; ///< among the geometries

    int geometry = 0; ///< of the rings: polygons from 3 sides on, then the circle
    int scale = 100; ///< percent
    int speed = 0; ///< of the flight; below 0 backwards
    std::array<int, 3> rotate{}; ///< speeds of the tube's two bends, and of the rings' spin

    template <class Self> static auto values(Self& self)
    {
        return std::tie(self.geometry, self.scale, self.speed, self.rotate[0], self.rotate[1], self.rotate[2]);
    }
};

/// A parameter set of the Tunnel.
struct zqTunnelData
{
    zqVABaseData base;
    zqTunnelElementData element;
    int frequencyLink = 0; ///< 1: the melody shapes each ring as it enters

    template <class Self> static auto values(Self& self) { return std::tie(self.base, self.element); }

    zqVASpeed rotateSpeed(int axis) const
    {
        constexpr int AllAxes = 4; ///< row of the list, behind those of x, y and z
        const bool isLinked = base.bpmLink == axis + 1 || base.bpmLink == AllAxes;
        return {element.rotate[axis], 1, isLinked, base.bpmLink == 0 && element.rotate[axis] == 0, 2};
    }
};
