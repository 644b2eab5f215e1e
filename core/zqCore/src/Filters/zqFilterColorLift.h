#pragma once

#include "zqBeamPainter.h"

/// Two colours of the music, one above the other; their border rises with the level, and beats flash along it.
class zqFilterColorLift : public zqBeamPainter
{
    Q_OBJECT
public:
    using zqBeamPainter::zqBeamPainter;
    QString name() const override { return tr("Color Lift"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    float m_level = -1; ///< of the border, laser units
    float m_flash = 0; ///< 1 on a beat to 0
    zqRgb m_below{1, 0.3f, 0};
    zqRgb m_above{0, 0.3f, 1};
};
