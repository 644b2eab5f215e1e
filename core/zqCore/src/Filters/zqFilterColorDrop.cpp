#include "zqFilterColorDrop.h"

#include "zqMaths.h"

static constexpr float DropStart = 0.95f;

void zqFilterColorDrop::advance(float, const zqMusic& music, bool)
{
    const float beat = music.tempo175.pulse;
    const bool wasBeat = m_isBeat;
    m_isBeat = beat > DropStart;
    if (m_isBeat && !wasBeat) {
        m_toggle = !m_toggle;
        if (!m_toggle) {
            m_outer = m_inner;
            m_inner = (m_inner + 1) % 4;
        }
    }
    m_radius = m_toggle ? 1 : 1 - beat;
}

void zqFilterColorDrop::paint(zqVertex& point, float light)
{
    const bool isOutside = zqMaths::hypothenuse(point.x(), point.y()) > m_radius;
    const int color = isOutside ? m_outer : m_inner;
    const zqRgb primary(color == 0 ? light : 0, color % 2 ? light : 0, color == 2 ? light : 0);
    setColor(point, throughPalette(primary));
}
