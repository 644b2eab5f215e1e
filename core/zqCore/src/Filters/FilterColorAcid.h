#pragma once

#include "zqBeamPainter.h"
#include "zqFilterMath.h"
#include "zqNoiseField.h"

/// Contour lines in loud colours that flow through each other like oil on water.
/// B turns them into a whirl that winds up with the music and changes colours on its beats.
class FilterColorAcid : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorAcid(bool b);
    QString name() const override { return m_isWhirl ? tr("Colorize Acid B") : tr("Colorize Acid A"); }
    bool isMusicAware() const override { return m_isWhirl; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    bool m_isWhirl;
    zqNoiseField m_height;
    zqFilterMath::CycleWithJump m_flow;
    float m_twist = 0; ///< turns between the middle and the border
};
