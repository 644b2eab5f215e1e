#include "FilterColorLava.h"

static constexpr zqColorMap Lava{0x460000, 0x960A00, 0xFF1E00, 0xFF7800, 0xFFD23C, 0xFFFFDC};
static constexpr zqColorMap Slime{0x008C32, 0x14C800, 0x78FF00, 0xDCFF78};
static constexpr float LavaPerSecond = 0.12f;
static constexpr float SlimePerSecond = -0.2f;

FilterColorLava::FilterColorLava(bool slime)
    : m_isSlime(slime)
{
    m_near.init(5);
    m_near.noise(1);
    m_far.init(7);
    m_far.noise(1);
}

void FilterColorLava::advance(float seconds, const zqMusic&, bool)
{
    m_flow = zqFilterMath::cycle01(m_flow + seconds * (m_isSlime ? SlimePerSecond : LavaPerSecond));
}

void FilterColorLava::paint(zqVertex& point, float light)
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    setColor(point, (m_isSlime ? Slime : Lava).at(heat(u, v)) * light);
}

float FilterColorLava::heat(float u, float v) const
{
    // Two layers, the far one at twice the pace: lumps merge and part.
    const float sum = m_near.get(u, v - m_flow) + m_far.get(u, v - 2 * m_flow);
    return (sum - 0.7f) * 1.4f;
}
