#pragma once

#include "zqFigure.h"

#include <array>

/// Three octaves from 60 Hz on, each bending a turn of a spiral, and the spiral's mirror image.
class zqSpectrumCircleVisualizer : public zqFigure
{
public:
    zqSpectrumCircleVisualizer();

    QString visualizerName() const override { return "Spectrum Blob"; }
    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int FirstBin = 2; ///< 60 Hz
    static constexpr int LastBin = 8 * FirstBin; ///< three octaves above; the first that is left out
    using Levels = std::array<float, LastBin - FirstBin>; ///< 0 to 1

    void drawSpiral(float side);
    float levelAt(float octave) const;

    Levels m_levels{};
    Levels m_lastLevels{}; ///< of the sound block before
    zqAnimatedAngle m_breath{0, 0.04f, 1}; ///< of the idle spiral
};
