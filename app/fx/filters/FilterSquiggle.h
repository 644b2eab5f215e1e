#pragma once

#include "zqMusicFilter.h"

/// Draws every stroke as a chain of small loops.
class FilterSquiggle : public zqMusicFilter
{
public:
    explicit FilterSquiggle(bool variantB)
        : m_isB(variantB)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_isB ? tr("Scramble") : tr("Squiggle"); }
    bool isMusicAware() const override { return true; }

private:
    bool m_isB;
};
