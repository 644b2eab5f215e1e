#pragma once

#include "zqMusicFilter.h"

/// Rings run through the picture, as over a struck gong (kinds 0 and 1) or over water (2 and 3).
class FilterRipple : public zqMusicFilter
{
public:
    explicit FilterRipple(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override;

private:
    int m_kind;
};
