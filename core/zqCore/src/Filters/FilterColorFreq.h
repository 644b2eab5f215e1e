#pragma once

#include "zqBeamPainter.h"

#include <array>

/// The spectrum as colours, in the palette of the music.
/// A: a ring for each octave, the bass in the middle. B: bars that grow from the middle line.
/// C: three lamps around the picture, one each for low, middle and high sounds.
class FilterColorFreq : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorFreq(int kind)
        : m_kind(kind)
    {
    }
    QString name() const override;
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    static constexpr int Octaves = 7; ///< the highest one is seldom heard

    zqRgb ring(float x, float y) const;
    zqRgb bar(float x, float y) const;
    zqRgb lamps(float x, float y) const;

    int m_kind;
    std::array<float, Octaves> m_levels{}; ///< rise at once, fall slowly
    std::array<float, 3> m_lamps{};
};
