#pragma once

#include "zqMusicFilter.h"
#include "zqProperty.h"

#include <array>

/// Every beat is a white ring that spreads from the middle.
class FilterBeatRing : public zqMusicFilter
{
    Q_OBJECT
    /// Of the rings.
    ZQ_RANGE_PROPERTY(float, speed, 1, 0.5f, 2)
public:
    void process(zqVertex& point) override;
    QString name() const override { return tr("Beat Ring"); }

private:
    void spread(const zqMusic& music);

    std::array<float, 128> m_beats{}; ///< strengths from the middle outwards, 0 to 1
    int m_points = 0; ///< since the rings spread
};
