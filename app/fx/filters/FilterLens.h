#pragma once

#include "zqMusicFilter.h"

/// A lens wanders over the picture. Kinds: 0 magnifies, 1 folds, 2 pinches.
class FilterLens : public zqMusicFilter
{
public:
    explicit FilterLens(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override
    {
        return m_kind == 0 ? tr("Lens Round") : m_kind == 1 ? tr("Lens Warp") : tr("Lens Pinch");
    }

private:
    int m_kind;
};
