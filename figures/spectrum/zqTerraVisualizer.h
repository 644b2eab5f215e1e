#pragma once

#include "zqFigure.h"
#include "zqFilterColorFade.h"
#include "zqTrail.h"

/// The spectrum as a land of ridges, the lows at the left. Each kick runs over them towards the viewer.
class zqTerraVisualizer : public zqFigure
{
public:
    /// Where the colours change.
    enum Colors
    {
        AcrossBands,
        ByHeight
    };
    explicit zqTerraVisualizer(Colors colors);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Bands = 17; ///< half an octave each, from 60 Hz on
    static constexpr int Rows = 7;
    static constexpr int Pieces = 128; ///< of a ridge
    using Ridge = std::array<float, Bands>; ///< 0 to 1

    void drawRidge(const Ridge& ridge, float nearness);
    unsigned colorAt(float x, float height, float nearness);

    Colors m_colors;
    zqFilterColorFade m_fade{false};
    zqTrail<Ridge, 2 * Rows> m_heard; ///< in the last sound blocks, two a row: each kick is a crest of its own
    zqAnimatedAngle m_swell{0, 0.05f, 1}; ///< of the idle land
};
