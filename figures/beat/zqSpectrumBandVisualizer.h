#pragma once

#include "zqFigure.h"
#include "zqLoudness.h"

#include <array>

/// The spectrum as columns of segments, from bass on the left to treble on the right. A falling mark keeps each
/// column's last peak.
class zqSpectrumBandVisualizer : public zqFigure
{
public:
    static constexpr int MostBands = 10;
    struct Settings
    {
        int bands = 6; ///< up to MostBands
        float gap = 0.2f; ///< between two columns, by the width of one
        bool hasOctaves = true; ///< each band an octave and as high as its loudest note; else all of one width
        bool showsGrid = false; ///< segments glow faintly while they are off
    };
    explicit zqSpectrumBandVisualizer(const Settings& settings);

    void onUpdate(zqSoundData* sound, float seconds) override;
    void draw() override;

private:
    static constexpr int Segments = 6;

    struct Column
    {
        zqSinkingLevel peak{0.27f};
        std::array<float, Segments> light{}; ///< 0 to 1, from the bottom up
        std::array<bool, Segments> wasLit{}; ///< in the last sound block: it shines in the next one, too
    };
    /// 0 to 1, by one scale for all bands.
    float levelOf(int band, const zqSoundData& sound) const;
    void swell();
    void drawRow(int row);

    Settings m_settings;
    std::array<Column, MostBands> m_columns;
    zqAnimatedAngle m_swell{0, 0.04f, 1};
};
