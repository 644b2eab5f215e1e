#pragma once

#include "zqMusicFilter.h"

/// Folds the corners of the picture inwards, in turn or with the volume.
class FilterCorners : public zqMusicFilter
{
public:
    explicit FilterCorners(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Corners B") : tr("Corners A"); }

private:
    bool m_isB;
};
