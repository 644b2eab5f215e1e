#pragma once

struct zqVABaseData;

/// The colours along the lines of a generator's figure, worked out once a frame. White has no hue that could change:
/// it stays white unless the music brings a hue.
class zqVAColors
{
public:
    /// The music's own hue is in degrees.
    zqVAColors(const zqVABaseData& data, float musicHue);

    /// `place` on the line, 0 to 1, decides on the band; `progress` tells how far the line has gone through its hues.
    unsigned at(float place, float progress) const;

private:
    bool m_isWhite;
    float m_hue; ///< degrees
    float m_hueWay; ///< degrees from progress 0 to 1
    int m_bandPercent; ///< length of a band; 0 without bands
    int m_bandHue; ///< degrees
};
