#pragma once

#include "zqColorMap.h"
#include "zqFilter.h"
#include "zqMusicMoment.h"

/// Base of the filters that give the beam new colours. Time runs with the processed points; motion and music are
/// followed in steps of a few milliseconds, so that a point costs no more than its own colour.
class zqBeamPainter : public zqFilter
{
    Q_OBJECT
public:
    static constexpr float SecondsPerPoint = 1.0f / 30000;
    static constexpr int PointsPerStep = 100;

    using zqFilter::zqFilter;
    void process(zqVertex& point) override;

protected:
    /// Moves the colours on; `onBeat` for the one step in which a beat starts.
    virtual void advance(float seconds, const zqMusicMoment& music, bool onBeat) = 0;
    /// Colours a point that is lit; `light` is its strongest channel.
    virtual void paint(zqVertex& point, float light) = 0;

    static void setColor(zqVertex& point, const zqRgb& color);
    /// Hue in turns, any real number; saturation and value 0 to 1.
    static zqRgb hsv(float hue, float saturation, float value);
    /// Sends a colour through the palette that changes with the music.
    zqRgb throughPalette(zqRgb color) const;

private:
    int m_pointsLeft = 0;
    float m_lastBeat = 0;
};
