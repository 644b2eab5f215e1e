#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Waves that run down the picture while the music is strong.
class FilterWavy : public zqMusicFilter
{
    Q_OBJECT
    /// Over the height of the picture.
    ZQ_RANGE_PROPERTY(float, waves, 1, 1, 3)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Wavy"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    float m_phase = 0; ///< turns
    float m_height = 0; ///< laser units
};
