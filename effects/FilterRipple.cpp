#include "FilterRipple.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float RippleLargestHeight = 0.1f;
static constexpr float RippleCentre = 0.01f; ///< radius within which nothing moves

QString FilterRipple::name() const
{
    switch (m_kind) {
    case Gong:
        return tr("Gong A");
    case SoftGong:
        return tr("Gong B");
    case Ripple:
        return tr("Ripple A");
    default:
        return tr("Ripple B");
    }
}

void FilterRipple::onMusic(const zqMusic& music)
{
    m_height = RippleLargestHeight;
    switch (m_kind) {
    case Gong: {
        const float swing = clamp01(2 * music.tempo20.pulse - 1);
        m_rings = 2;
        m_phase = 0.5f - swing;
        m_height *= swing;
        break;
    }
    case SoftGong:
        m_rings = 3;
        m_phase = 0.5f;
        m_height *= zqFilterMath::cosine01(music.reactor2.spinPhase);
        break;
    case Ripple:
        m_rings = 1.5f;
        m_phase = zqFilterMath::cycle01(m_phase - music.slowBpm / 60 / 2 * SecondsPerReading);
        break;
    case BeatRipple:
        m_rings = 1;
        m_phase = music.tempo40.phase;
        break;
    }
}

void FilterRipple::process(zqVertex& point)
{
    hear();
    const float radius = std::hypot(point.x(), point.y());
    if (!(radius > RippleCentre))
        return;
    const float height = m_kind == Ripple ? m_height * radius : m_height;
    const float moved = radius + height * zqFilterMath::cosine(m_rings * radius + m_phase);
    const float scale = std::max(moved, 0.0f) / radius;
    point.x() *= scale;
    point.y() *= scale;
}
