#pragma once

#include "zqBeamPainter.h"

/// On every second beat a new colour drops into the middle and grows until it fills the picture.
class zqFilterColorDrop : public zqBeamPainter
{
    Q_OBJECT
public:
    using zqBeamPainter::zqBeamPainter;
    QString name() const override { return tr("Color Drop"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    bool m_isBeat = false;
    bool m_toggle = false;
    float m_radius = 1; ///< laser units; the second colour lies within
    int m_outer = 0; ///< colour numbers, 0 to 3
    int m_inner = 1;
};
