#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

/// Bulges and pinches the middle with the beat.
class FilterFishEye : public zqMusicFilter
{
    Q_OBJECT
    /// Of the lens.
    ZQ_RANGE_PROPERTY(float, roundness, 0.5f, 0.25f, 0.75f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Beat Fish Eye"); }
    bool isMusicAware() const override { return true; }

protected:
    void onMusic(const zqMusic& music) override;

private:
    float m_exponent = 0; ///< below 0 magnifies the middle, above 0 shrinks it
};
