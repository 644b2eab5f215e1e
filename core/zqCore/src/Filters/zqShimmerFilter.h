#pragma once

#include "zqBeamPainter.h"
#include "zqProperty.h"

/// Lets hues tremble along the beam, at a pace set by the tempo.
class zqShimmerFilter : public zqBeamPainter
{
    Q_OBJECT
    /// How far the hues swing.
    ZQ_RANGE_PROPERTY(float, colors, 1, 0.5f, 2)
public:
    using zqBeamPainter::zqBeamPainter;
    void process(zqVertex& point) override;
    QString name() const override { return tr("Shimmer A"); }
    bool isMusicAware() const override { return true; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    float m_phase = 0; ///< turns
    float m_step = 0; ///< turns a point
};
