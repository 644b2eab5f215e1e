#pragma once

#include "zqFilter.h"
#include "zqFilterFactory.h"

/// An effect that runs in silence, unless the filters are told to hear something.
class RunningEffect
{
public:
    explicit RunningEffect(const char* name)
        : m_filter(std::move(zqFilterFactory::instance()->create({name}).at(0)))
    {
    }
    void runTo(float seconds)
    {
        for (; m_points < int(seconds * 30000); ++m_points) {
            zqVertex dark;
            m_filter->process(dark);
        }
    }
    /// What becomes of a point now.
    zqVertex at(float x, float y, float r = 1, float g = 1, float b = 1) { return at(zqVertex(x, y, r, g, b)); }
    zqVertex at(zqVertex point)
    {
        m_filter->process(point);
        ++m_points;
        return point;
    }

private:
    std::unique_ptr<zqFilter> m_filter;
    int m_points = 0;
};
