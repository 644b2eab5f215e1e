#pragma once

#include "zqBeamPainter.h"
#include "zqFilterMath.h"

/// Bands of colour that run over the picture.
/// A: a wide rainbow, steadily to the side. B: slanting stripes of two colours that jump with each beat.
/// C: bands that open from the middle line, turn round when something new sounds, and get narrower with the bass.
class FilterColorScroll : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorScroll(int kind)
        : m_kind(kind)
    {
    }
    QString name() const override;
    bool isMusicAware() const override { return m_kind == Stripes || m_kind == Curtain; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    enum Kind
    {
        Stripes = 1,
        Curtain = 2
    };

    zqRgb stripe(float place) const;

    int m_kind;
    float m_scroll = 0; ///< bands, 0 to 1
    float m_jump = 0; ///< bands still to go
    float m_direction = 1;
    float m_bands = 2; ///< over one laser unit
    float m_hue = 0; ///< turns
};
