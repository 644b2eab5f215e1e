#pragma once

#include "zqMusicFilter.h"

/// A: colours become pure on the beat. B: they are pure and wash out on it.
class FilterColorBeatPri : public zqMusicFilter
{
public:
    explicit FilterColorBeatPri(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Color Beat Saturate B") : tr("Color Beat Saturate A"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
