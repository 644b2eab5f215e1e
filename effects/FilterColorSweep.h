#pragma once

#include "FilterStencil5.h"
#include "zqFilterMath.h"

/// Base of the effects that sweep a new colour over the picture, round its middle.
class FilterColorSweep : public FilterStencil5
{
public:
    bool isMusicAware() const override { return true; }

protected:
    FilterColorSweep() { m_pulse.cycleModulo = 8; }
    void onOutside(zqVertex& point) const override;
    /// The angle of a place in turns. Every other four cycles sweep the other way round.
    float angleAt(float x, float y) const;

    zqFilterMath::FramePulse m_pulse{1, 0};
    float m_hueIn = 0; ///< in turns
    float m_hueOut = 0.45f;
};

/// Two opposite wedges of a new colour open on the beat, then close.
class FilterColorSweepA : public FilterColorSweep
{
public:
    QString name() const override { return tr("Color Sweep A"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    bool isInside(float x, float y) const override;
    void onInside(zqVertex& point) const override;
};

/// Quarters take turns to sweep in a new colour.
class FilterColorSweepB : public FilterColorSweep
{
public:
    QString name() const override { return tr("Color Sweep B"); }

protected:
    void advance(float seconds, const zqMusic& music) override;
    bool isInside(float x, float y) const override;
    void onInside(zqVertex& point) const override;
};
