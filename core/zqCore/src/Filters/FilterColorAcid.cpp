#include "FilterColorAcid.h"

#include "zqMaths.h"

static constexpr zqColorMap Oil{0xC8FF00, 0x14FF14, 0x003C28, 0xFF00B4, 0xFFE600, 0x5A00FF};
static constexpr zqColorMap Neon{0xFF0078, 0x3200FF, 0x00FFF0, 0xF0FF00};
static constexpr float ContoursOfHeight = 0.9f;
static constexpr float CalmTwist = 0.25f;
static constexpr float TwistOfVolume = 1.1f;
static constexpr float TwistFollowsPerSecond = 4;

FilterColorAcid::FilterColorAcid(bool b)
    : m_isWhirl(b)
    , m_height(5, 5, 0.06f, true, 3)
{
    m_flow.cooldown = 0.2f;
    m_flow.jump = 0.25f;
}

void FilterColorAcid::advance(float seconds, const zqMusic& music, bool onBeat)
{
    m_height.update(seconds);
    m_flow.rate = m_isWhirl ? beatRate(30) / 2 : 0.2f;
    m_flow.update(seconds, m_isWhirl && onBeat);
    m_twist += (CalmTwist + TwistOfVolume * music.volume - m_twist) * TwistFollowsPerSecond * seconds;
}

void FilterColorAcid::paint(zqVertex& point, float light)
{
    float x = point.x();
    float y = point.y();
    const float height = m_height.get((x + 1) / 2, (y + 1) / 2);
    if (!m_isWhirl) {
        setColor(point, Oil.around(ContoursOfHeight * height + 0.3f * x + m_flow.value) * light);
        return;
    }
    zqFilterMath::rott(x, y, m_twist * zqMaths::hypothenuse(x, y) + 0.15f * height);
    setColor(point, Neon.around(0.8f * x + m_flow.value) * light);
}
