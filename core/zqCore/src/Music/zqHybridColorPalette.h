#pragma once

#include <array>

class zqMusicManager;

/// Recolours everything through four palettes that change on the beat.
class zqHybridColorPalette
{
public:
    zqHybridColorPalette() { set(0, 0); }

    void process(const zqMusicManager* music);
    /// Channels 0 to 1, changed in place. Cheap enough for every point.
    void colorize(float& r, float& g, float& b) const;

    /// The palette in use (0 to 3), and how much of the next one is mixed in (0 to 1).
    void set(int index, float blend);
    int index() const { return m_index; }
    float blend() const { return m_blend; }

private:
    int m_index = 0;
    float m_blend = 0;
    std::array<float, 9> m_matrix{}; ///< entry 3k + j: share of input channel k in output channel j
};
