#include "FilterColorLava.h"

static constexpr zqColorMap Lava{0x280000, 0x8C0A00, 0xFF1E00, 0xFF7800, 0xFFD23C, 0xFFFFDC};
static constexpr zqColorMap Slime{0x001E0A, 0x006428, 0x14C800, 0x78FF00, 0xDCFF78};
static constexpr float RisingPerSecond = 0.12f;
static constexpr float DrippingPerSecond = 0.22f;

FilterColorLava::FilterColorLava(bool slime)
    : m_isSlime(slime)
{
    m_near.init(slime ? 9 : 5);
    m_near.noise(1);
    m_far.init(slime ? 5 : 7);
    m_far.noise(1);
}

void FilterColorLava::advance(float seconds, const zqMusicMoment&, bool)
{
    m_flow = zqFilterMath::cycle01(m_flow + seconds * (m_isSlime ? DrippingPerSecond : RisingPerSecond));
}

void FilterColorLava::paint(zqVertex& point, float light)
{
    const float u = (point.x() + 1) / 2;
    const float v = (point.y() + 1) / 2;
    setColor(point, (m_isSlime ? Slime.at(drip(u, v)) : Lava.at(heat(u, v))) * light);
}

float FilterColorLava::heat(float u, float v) const
{
    // Two layers, the far one at twice the pace: lumps merge and part.
    const float sum = m_near.get(u, v - m_flow) + m_far.get(u, v - 2 * m_flow);
    return (sum - 0.6f) * 1.5f;
}

float FilterColorLava::drip(float u, float v) const
{
    const float start = 2 * m_near.get(u, 0.5f) + m_far.get(u, 0);
    const float behindBead = zqFilterMath::cycle01(1.3f * v + start + m_flow);
    return (1 - behindBead) * (1 - behindBead);
}
