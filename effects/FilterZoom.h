#pragma once

#include "zqMusicFilter.h"

/// Lets the picture grow to its full size on the beat. Kinds 1 to 3 follow different beats.
class FilterZoom : public zqMusicFilter
{
public:
    explicit FilterZoom(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return tr("Beat Zoom %1").arg(m_kind); }
    bool isMusicAware() const override { return true; }

private:
    int m_kind;
};
