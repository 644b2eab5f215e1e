#include "FilterOutline.h"

#include <algorithm>
#include <cmath>

void FilterOutline::onMusic(const zqMusic& music)
{
    if (m_isCircle) {
        const float radius = 1.5f - 2 * std::sqrt(music.volume);
        m_scale = 1 + (1 - radius) / 4;
        m_radius = std::clamp(radius, 0.5f, 1.5f);
    } else {
        m_radius = 0.75f + 0.25f * zqFilterMath::cosine01(music.reactor3.spin);
        m_rotation = zqFilterMath::Rotation(music.reactor2.spin / 4);
    }
}

void FilterOutline::process(zqVertex& point)
{
    hear();
    float x = point.x();
    float y = point.y();
    m_rotation.apply(x, y);
    const float distance = m_isCircle ? std::hypot(x, y) : std::fabs(x) + std::fabs(y);
    const float scale = distance > m_radius ? m_scale * m_radius / distance : m_scale;
    point.x() = std::clamp(point.x() * scale, -1.0f, 1.0f);
    point.y() = std::clamp(point.y() * scale, -1.0f, 1.0f);
}
