#pragma once

#include "zqBeamPainter.h"
#include "zqNoiseField.h"

/// A: northern lights, curtains of cold colours that sway over the picture.
/// B: a warm glow around the middle that opens with the bass.
class FilterColorAura : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorAura(bool b);
    QString name() const override { return m_isGlow ? tr("Colorize Aura B") : tr("Colorize Aura A"); }
    bool isMusicAware() const override { return m_isGlow; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    zqRgb curtain(float u, float v) const;
    zqRgb glow(float x, float y, float veil) const;

    bool m_isGlow;
    zqNoiseField m_veil;
    float m_drift = 0; ///< turns
    float m_reach = 0; ///< of the glow, laser units
};
