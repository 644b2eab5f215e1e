#pragma once

#include "zqMusicFilter.h"
#include "zqNoiseField.h"
#include "zqPointCounter.h"
#include "zqProperty.h"

/// Patches of fog that drift at the pace of the music.
class FilterFog : public zqMusicFilter
{
    Q_OBJECT
    /// Of the drift.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2.5f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Fog"); }
    bool isMusicAware() const override { return true; }

private:
    zqNoiseField m_fieldA{4, 3, 1, true, 2};
    zqNoiseField m_fieldB{3, 4, 1, true, 2};
    zqPointCounter m_stepCounter{501};
};
