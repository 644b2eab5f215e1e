#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Turns all hues round the colour circle at the pace of the music.
class FilterColorCycle : public zqMusicFilter
{
    Q_OBJECT
    /// Times the tempo.
    ZQ_RANGE_PROPERTY(float, speed, 1, 1, 10)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Hue Cycle"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    float m_phase = 0; ///< turns of hue
};
