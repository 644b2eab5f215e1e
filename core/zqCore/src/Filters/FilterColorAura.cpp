#include "FilterColorAura.h"

#include "zqFilterMath.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr zqColorMap Curtains{0x00FF50, 0x00FFB4, 0x0078FF, 0x6A1EFF, 0xFF28B4};
static constexpr zqColorMap Glow{0xFFF0C8, 0xFFB400, 0xFF2850, 0xB400FF, 0x1E1EFF};
static constexpr float DriftPerSecond = 1 / 12.0f;
static constexpr float SmallestReach = 0.35f;
static constexpr float ReachOfBass = 1.3f;
static constexpr float ClosingPerSecond = 1.6f;

FilterColorAura::FilterColorAura(bool b)
    : m_isGlow(b)
    , m_veil(6, 5, 0.08f, true, 2)
{
}

void FilterColorAura::advance(float seconds, const zqMusic& music, bool)
{
    m_veil.update(seconds);
    m_drift = zqFilterMath::cycle01(m_drift + seconds * DriftPerSecond);
    const float push = std::max(music.bass, music.reactor1.output);
    m_reach = std::max(SmallestReach + ReachOfBass * push, m_reach - ClosingPerSecond * seconds);
}

void FilterColorAura::paint(zqVertex& point, float light)
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    setColor(point, (m_isGlow ? glow(point.x(), point.y(), m_veil.get(u, v)) : curtain(u, v)) * light);
}

zqRgb FilterColorAura::curtain(float u, float v) const
{
    const float sway = m_veil.get(u, v);
    const float fold = 0.5f + 0.5f * std::cos((2.5f * u + 0.7f * sway - m_drift) * zqMaths::TwoPi);
    return Curtains.at(v * 0.7f + 0.35f * sway + 0.15f) * (0.45f + 0.55f * fold);
}

zqRgb FilterColorAura::glow(float x, float y, float veil) const
{
    return Glow.at(zqMaths::hypothenuse(x, y) * (1 + 0.25f * veil) / m_reach);
}
