#pragma once

#include "zqColorMap.h"
#include "zqMusicFilter.h"

/// Base of the effects that give the beam new colours. They move on with each reading of the music, so that a point
/// costs no more than its own colour.
class zqBeamPainter : public zqMusicFilter
{
    Q_OBJECT
public:
    using zqMusicFilter::zqMusicFilter;
    void process(zqVertex& point) override;

protected:
    /// Moves the colours on; `onBeat` for the one step in which a beat starts.
    virtual void advance(float seconds, const zqMusic& music, bool onBeat) = 0;
    /// Colours a point that is lit; `light` is its strongest channel.
    virtual void paint(zqVertex& point, float light) = 0;

    static void setColor(zqVertex& point, const zqRgb& color);
    /// Hue in turns, any real number; saturation and value 0 to 1.
    static zqRgb hsv(float hue, float saturation, float value);
    /// Sends a colour through the palette that changes with the music.
    static zqRgb throughPalette(zqRgb color);

private:
    void onMusic(const zqMusic& music) final;

    float m_lastBeat = 0;
};
