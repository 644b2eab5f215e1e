#pragma once

#include "zqFigure.h"
#include "zqRankHistory.h"

/// A spiral that winds and unwinds while it spins; sounds run outwards along it and push it out.
class zqSpiralTunnelVisualizer : public zqFigure
{
public:
    zqSpiralTunnelVisualizer();

    QString visualizerName() const override { return "Spiral Tunnel"; }
    void onUpdate(zqSoundData* sound, float) override { m_history.process(*sound); }
    void draw() override;

private:
    zqRankHistory m_history;
    zqAnimatedAngle m_spin{0, 0.1f, -1};
    float m_wound = 0; ///< 0 to 1, from one end to the other
    float m_hue = 0; ///< steps of the colour wheel
};
