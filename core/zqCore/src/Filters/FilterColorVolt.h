#pragma once

#include "zqBeamPainter.h"

/// A: every colour of the picture becomes a neighbouring one, and yet another where it is weak; white stays as it is.
/// B: bright points run from cyan to violet with the music, dark ones from red on.
class FilterColorVolt : public zqBeamPainter
{
    Q_OBJECT
public:
    explicit FilterColorVolt(bool b);
    QString name() const override { return m_isMeter ? tr("Color Volt B") : tr("Color Volt A"); }
    bool isMusicAware() const override { return m_isMeter; }

protected:
    void advance(float seconds, const zqMusic& music, bool onBeat) override;
    void paint(zqVertex& point, float light) override;

private:
    static zqRgb current(const zqVertex& point, float light);

    bool m_isMeter;
    float m_voltage = 0; ///< output of the first reactor
};
