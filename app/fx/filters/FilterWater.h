#pragma once

#include "zqMusicFilter.h"

/// The picture under moving water. Kinds 0 and 1.
class FilterWater : public zqMusicFilter
{
public:
    explicit FilterWater(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override { return m_kind == 0 ? tr("Water A") : tr("Water B"); }

private:
    int m_kind;
};
