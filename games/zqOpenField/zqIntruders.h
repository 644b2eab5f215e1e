#pragma once

#include "zqVec2.h"

#include <optional>

/// What comes into the field from beyond the edge of the picture, sooner with time.
class zqIntruders
{
public:
    /// A step of the rules; returns the place where somebody comes in now, never close to the ship.
    std::optional<zqVec2> advance(const zqVec2& ship);

private:
    int m_count = 0; ///< so far
    int m_wait = 0; ///< steps until the next one
};
