#include "FilterColorShiny.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

void FilterColorShiny::onMusic(const zqMusic& music)
{
    const float level = m_isB ? std::cbrt(music.volume) * 1.5f - 0.25f : std::sqrt(music.reactor1.output);
    m_level = std::clamp(level, 0.0001f, 0.9999f);
}

void FilterColorShiny::process(zqVertex& point)
{
    hear();
    const float radius = std::hypot(point.x(), point.y());
    const float distance = m_isB ? radius : 1 - radius / zqFilterMath::CornerRadius;
    const float rings = distance * 0.5f / (1.0001f - m_level);
    const float shine = m_isB ? 3 * zqFilterMath::cosine01(rings + 0.5f) : 2 * zqFilterMath::cosine01(rings + 0.25f);

    const float r = point.r();
    const float g = point.g();
    const float b = point.b();
    const float glint = shine > 1 ? clamp01(clamp01(r + g + b) * clamp01(shine - 1) * 2 - 0.5f) : 0;
    const float gain = m_isB ? 0.5f + 0.5f * std::min(shine, 1.0f) : 1;
    const float complement = m_isB ? clamp01((shine - 2) * m_level * 2) : 0;
    const auto shining = [=](float channel, float others) {
        return (channel * gain + glint) * (1 - complement) + clamp01(others) * complement;
    };
    point = {std::clamp(point.x(), -1.0f, 1.0f), std::clamp(point.y(), -1.0f, 1.0f), shining(r, g + b),
        shining(g, r + b), shining(b, r + g)};
}
