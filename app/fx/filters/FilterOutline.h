#pragma once

#include "zqMusicFilter.h"

/// Presses all that lies outside onto the border of a pulsing diamond or circle.
class FilterOutline : public zqMusicFilter
{
public:
    explicit FilterOutline(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Outline Circle") : tr("Outline Diamond"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
