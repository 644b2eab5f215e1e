#pragma once

#include "zqMusicFilter.h"

/// A turning cross (kinds 0 and 1) or three coloured stripes (2) over the picture.
class FilterCross : public zqMusicFilter
{
public:
    explicit FilterCross(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_kind == 0 ? tr("Cross A") : m_kind == 1 ? tr("Cross B") : tr("Stripe"); }
    bool isMusicAware() const override { return true; }

private:
    int m_kind;
};
