#include "FilterGlitch.h"

#include "zqFilterMath.h"

#include <algorithm>

static constexpr float Dark = 0.01f;
static constexpr float Bright = 0.67f;
static constexpr float ChangePerPoint = 0.05f;

void FilterGlitch::onMusic(const zqMusic& music)
{
    m_pulse = zqFilterMath::cosine(music.tempo20.phase);
}

void FilterGlitch::process(zqVertex& point)
{
    hear();
    const float light = zqFilterMath::vertColorMax(point);
    if (light >= Dark)
        m_brightness = std::clamp(m_brightness + (light < Bright ? -ChangePerPoint : ChangePerPoint), -1.0f, 1.0f);
    // The largest picture fills the square at any depth.
    const float scale = 1 + m_roundness / 2 * ((m_brightness + 1) / 2 * m_pulse - 1);
    point.x() *= scale;
    point.y() *= scale;
}
