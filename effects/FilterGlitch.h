#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Pulses in size with the beat, deeper the brighter the picture.
class FilterGlitch : public zqMusicFilter
{
    Q_OBJECT
    /// How deep the pulse goes.
    ZQ_RANGE_PROPERTY(float, roundness, 0.5f, 0.25f, 0.75f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Glitch"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    float m_brightness = 0; ///< -1 after dim points, 1 after bright ones
    float m_pulse = 0; ///< -1 to 1
};
