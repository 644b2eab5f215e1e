#pragma once

#include "zqBeamPainter.h"
#include "zqFilterMath.h"

/// Rainbow rings that run out from a wandering middle, in surges that begin on a beat.
class FilterColorRainbeam : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorRainbeam(int kind)
        : m_kind(kind)
    {
    }
    QString name() const override { return tr("Colorize Rainbeam"); }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    int m_kind; ///< every further kind has a ring more
    zqFilterMath::FramePulse m_pulse{1, 0};
    float m_surge = 0; ///< turns, the pulse's phase with its start drawn together
    float m_wander = 0; ///< turns
};
