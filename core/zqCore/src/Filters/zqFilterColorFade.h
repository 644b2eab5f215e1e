#pragma once

#include "zqBeamPainter.h"
#include "zqProperty.h"

/// Hues that swing between two ends over the height of the picture. The owner moves them, or the music does.
class zqFilterColorFade : public zqBeamPainter
{
    Q_OBJECT
    /// Widens the range of hues.
    ZQ_RANGE_PROPERTY(float, colors, 1, 0.5f, 2)
public:
    explicit zqFilterColorFade(bool musicDriven)
        : m_isMusicDriven(musicDriven)
    {
    }
    QString name() const override { return tr("Color Fade"); }
    bool isMusicAware() const override { return true; }

    /// Takes the settings below from the music, all but `symmetricX`.
    void followMusic(const zqMusic& music);

    float phase = 0; ///< turns of the swing
    float hueBase = 0; ///< turns of the colour circle
    float hueRange = 0.5f;
    float spread = 0.5f; ///< turns of the swing over one laser unit
    bool symmetricX = false; ///< spread sideways from the middle, not upwards

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    bool m_isMusicDriven;
};
