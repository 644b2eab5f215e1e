#include "FilterMirage.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

using zqFilterMath::cycle01;

static constexpr float MiragePush = 0.24f; ///< laser units
static constexpr float MostExchanged = 0.5f;
static constexpr int Layers = 3;
static constexpr float Steps = 100;

FilterMirage::FilterMirage(bool coloured)
    : m_isColoured(coloured)
{
    for (zqPlasmaNebula* cloud : {&m_right, &m_left, &m_up, &m_down})
        cloud->set(5, 5, 0.6f, Steps, Layers, 0, 2);
}

void FilterMirage::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (m_isColoured)
        exchangeColors(point);
    else
        bend(point);
    if (m_stepCounter.isDue())
        drift(music);
}

void FilterMirage::bend(zqVertex& point) const
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    point.x() += MiragePush * (m_right.get(u, v) - m_left.get(u, v));
    point.y() += MiragePush * (m_up.get(u, v) - m_down.get(u, v));
}

void FilterMirage::exchangeColors(zqVertex& point) const
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float next = MostExchanged * m_left.get(u, v);
    const float last = MostExchanged * m_up.get(u, v);
    const float own = 1 - next - last;
    const zqVertex old = point;
    point.r() = old.r() * own + old.g() * next + old.b() * last;
    point.g() = old.g() * own + old.b() * next + old.r() * last;
    point.b() = old.b() * own + old.r() * next + old.g() * last;
}

/// The clouds come closer in waves of the slow tempo and scroll with the beat, half of them half a cycle behind.
void FilterMirage::drift(const zqMusic& music)
{
    m_depth = cycle01(m_depth + (1 + 0.5f * zqFilterMath::cosine(music.tempo20.phase)) / 1920);
    m_scroll = cycle01(m_scroll + music.tempo117.step / 16);
    for (zqPlasmaNebula* cloud : {&m_right, &m_left})
        cloud->moveTo(m_depth, m_scroll);
    for (zqPlasmaNebula* cloud : {&m_up, &m_down})
        cloud->moveTo(m_depth + 0.5f, m_scroll + 0.5f);
}
