#pragma once

#include "zqMusicFilter.h"

/// Colours each stroke by its direction. The beat variant does so as far as there is rhythm.
class FilterColorPrism : public zqMusicFilter
{
public:
    explicit FilterColorPrism(bool onBeat)
        : m_isBeat(onBeat)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isBeat ? tr("Color Beat Prism") : tr("Color Prism"); }
    bool isMusicAware() const override { return m_isBeat; }

private:
    bool m_isBeat;
};
