#pragma once

#include "zqFilter.h"

/// Bends squares and diamonds to circles, or back. Kinds 0 to 5.
class FilterCircularize : public zqFilter
{
public:
    explicit FilterCircularize(int kind)
        : m_kind(kind)
    {
    }
    void process(zqVertex& point) override;
    QString name() const override;

private:
    int m_kind;
};
