#include "FilterMirage.h"

#include "zqFilterMath.h"
#include "zqPointCounter.h"

#include <algorithm>
#include <cmath>

using zqFilterMath::cycle01;

static constexpr float Push = 0.24f; ///< laser units
static constexpr float MostExchanged = 0.5f;
static constexpr int Layers = 3;
static constexpr float Steps = 100;
static zqPointCounter stepCounter(501);

FilterMirage::FilterMirage(int kind, bool coloured)
    : m_kind(kind)
    , m_isColoured(coloured)
{
    const float drift = kind == 2 ? 0 : 1;
    const float zoom = kind == 2 ? 2 : kind == 3 ? 0 : 1;
    for (zqPlasmaNebula* cloud : {&m_right, &m_left, &m_up, &m_down}) {
        const bool isWide = cloud == &m_left || cloud == &m_up;
        if (kind == 1)
            cloud->set(isWide ? 4 : 3, isWide ? 3 : 4, 0.5f, Steps, Layers, drift, zoom);
        else
            cloud->set(5, 5, 0.6f, Steps, Layers, drift, zoom);
    }
}

QString FilterMirage::name() const
{
    if (m_isColoured)
        return tr("Color Plasma");
    switch (m_kind) {
    case 1:
        return tr("Mirage 1");
    case 2:
        return tr("Mirage");
    case 3:
        return tr("Mirage 3");
    default:
        return tr("Mirage 0");
    }
}

void FilterMirage::process(zqVertex& point)
{
    const zqMusic& music = hear();
    if (m_isColoured)
        exchangeColors(point);
    else
        bend(point);
    if (stepCounter.isDue())
        drift(music);
}

void FilterMirage::bend(zqVertex& point) const
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    const float push = m_kind == 1 ? 2 * Push : Push;
    point.x() += push * (m_right.get(u, v) - m_left.get(u, v));
    point.y() += push * (m_up.get(u, v) - m_down.get(u, v));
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
