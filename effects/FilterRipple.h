#pragma once

#include "zqMusicFilter.h"

/// Rings run through the picture.
class FilterRipple : public zqMusicFilter
{
public:
    enum Kind
    {
        Gong, ///< struck on the beat
        SoftGong, ///< standing rings that swell and sink
        Ripple, ///< higher towards the edge, at the slow tempo
        BeatRipple ///< one ring a beat, of even height
    };

    explicit FilterRipple(int kind)
        : m_kind(Kind(kind))
    {
    }
    void process(zqVertex& point) override;
    QString name() const override;

protected:
    void onMusic(const zqMusic& music) override;

private:
    Kind m_kind;
    float m_rings = 2; ///< over a laser unit
    float m_phase = 0; ///< of the wave in the middle, turns
    float m_height = 0; ///< laser units
};
