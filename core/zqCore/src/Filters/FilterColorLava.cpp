#include "FilterColorLava.h"

#include <algorithm>

static constexpr zqColorMap Lava{0x460000, 0x960A00, 0xFF1E00, 0xFF7800, 0xFFD23C, 0xFFFFDC};
static constexpr zqColorMap Slime{0x001E0A, 0x006428, 0x14C800, 0x78FF00, 0xDCFF78};
static constexpr float RisingPerSecond = 0.12f;
static constexpr float DrippingPerSecond = 0.2f;
static constexpr int DripColumns = 7;

FilterColorLava::FilterColorLava(bool slime)
    : m_isSlime(slime)
{
    m_near.init(slime ? DripColumns : 5);
    m_near.noise(1);
    m_far.init(7);
    m_far.noise(1);
}

void FilterColorLava::advance(float seconds, const zqMusic&, bool)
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
    return (sum - 0.7f) * 1.4f;
}

float FilterColorLava::drip(float u, float v) const
{
    // Every column has a start and a pace of its own; its drips end in a round bead.
    const float place = clamp01(u) * DripColumns;
    const int column = std::min(int(place), DripColumns - 1);
    const float fromMiddle = 2 * (place - float(column)) - 1;
    const float start = m_near.get((float(column) + 0.5f) / DripColumns, 0.5f) * 3;
    const float pace = column % 3 == 1 ? 2 : 1;
    const float behindBead = zqFilterMath::cycle01(v + start + pace * m_flow - 0.12f * fromMiddle * fromMiddle);
    return (1 - behindBead) * (1 - 0.4f * fromMiddle * fromMiddle);
}
