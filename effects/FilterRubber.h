#pragma once

#include "zqMusicFilter.h"
#include "zqNoiseField.h"
#include "zqPointCounter.h"
#include "zqProperty.h"

/// Stretches the picture like rubber, in and out with the beat.
class FilterRubber : public zqMusicFilter
{
    Q_OBJECT
    /// Of the drift.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2.5f)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Rubber"); }
    bool isMusicAware() const override { return true; }

private:
    zqNoiseField m_fieldX{7, 6, 0.1f, true, 2};
    zqNoiseField m_fieldY{6, 7, 0.1f, true, 2};
    zqPointCounter m_stepCounter{334};
};
