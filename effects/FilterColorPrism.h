#pragma once

#include "zqFilterMath.h"
#include "zqMusicFilter.h"

/// Colours each stroke by its direction. The beat variant does so as far as there is rhythm.
class FilterColorPrism : public zqMusicFilter
{
public:
    explicit FilterColorPrism(bool onBeat)
        : m_isBeat(onBeat)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isBeat ? tr("Color Beat Prism") : tr("Color Prism"); }
    bool isMusicAware() const override { return m_isBeat; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    struct Tint
    {
        float hue = 0; ///< turns
        float saturation = 0;
    };

    /// The colour of a step of the beam.
    static Tint tintOf(float dx, float dy);
    /// The beam hardly moves in corners and at ends of strokes: short halts keep the last colour.
    Tint steady(Tint tint);

    bool m_isBeat;
    zqFilterMath::PulseDecay m_rhythm{0, 3, 1}; ///< the music's own comes and goes from block to block
    float m_strength = 1; ///< 0 leaves the picture's colours
    float m_lastX = 0;
    float m_lastY = 0;
    Tint m_held;
    int m_weakPoints = 0; ///< in a row
};
