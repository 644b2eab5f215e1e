#pragma once

#include "zqBeamPainter.h"
#include "zqFilterMath.h"

/// Lava: glowing lumps rise through dark red. Slime: green ones sink.
class FilterColorLava : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorLava(bool slime);
    QString name() const override { return m_isSlime ? tr("Colorize Slime") : tr("Colorize Lava"); }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    float heat(float u, float v) const;

    bool m_isSlime;
    zqFilterMath::GridNoise m_near;
    zqFilterMath::GridNoise m_far;
    float m_flow = 0; ///< turns; the near grid moves up by one each
};
