#pragma once

#include "zqHybridFlash.h"

#include <array>

struct zqMusic;

/// Lights that take turns, swell and fade as the music's flashes do. Before the first music of the evening they wander.
class zqFlashLights
{
public:
    /// At most so many of the first `lights` ones shine at a time.
    zqFlashLights(int lights, int most)
        : m_lights(lights)
        , m_most(most)
    {
    }

    void update(const zqMusic& music, float seconds);
    float operator[](int light) const { return m_levels[light]; } ///< 0 to 1

private:
    float wandering(int light) const;

    int m_lights;
    int m_most;
    std::array<float, zqHybridFlash::Slots> m_levels{};
    float m_wander = 0; ///< turns, 0 to 1
};
