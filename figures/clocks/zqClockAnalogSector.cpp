#include "zqClockAnalogSector.h"

#include "zqColorUtil.h"

static constexpr float NumberHeight = 0.13f;
static constexpr float HubRadius = 0.05f;
static constexpr unsigned HubGrey = 0x666666;

zqClockAnalogSector::zqClockAnalogSector()
    : zqDial("Sector")
{
}

void zqClockAnalogSector::drawTime(const zqDayTime& time)
{
    const unsigned color = colorAt(time.secondAngle());
    m_pen.setColor(color);
    drawArc(HubRadius, 0, zqMaths::TwoPi, zqColorUtil::mix(color, HubGrey, 0.5f));

    drawSector(time.hourAngle(), 0.36f, 0.4f, color);
    drawNumber(time.shownHour(is24()), time.hourAngle(), 0.22f, time.hour % 12 >= 4 && time.hour % 12 <= 8);
    drawSector(time.minuteAngle(), 0.665f, 0.7f, color);
    drawNumber(time.minute, time.minuteAngle(), 0.54f, std::cos(time.minuteAngle()) < 0);
    drawSector(time.secondAngle(), 0.95f, 0.99f, color);
    drawNumber(time.second, time.secondAngle(), 0.84f, std::cos(time.secondAngle()) < 0);
}

void zqClockAnalogSector::drawSector(float angle, float inner, float outer, unsigned color)
{
    constexpr float HalfWidth = zqMaths::Pi / 12;
    const float from = angle - HalfWidth;
    const float to = angle + HalfWidth;
    drawArc(inner, from, to, color);
    drawHand(to, inner, outer, color);
    drawArc(outer, to, from, color);
    drawHand(from, outer, inner, color);
}

/// In the lower half it is turned over, or it would stand on its head.
void zqClockAnalogSector::drawNumber(int number, float angle, float radius, bool isTurnedOver)
{
    const zqVec3 middle = placeAt(angle, radius);
    m_text.draw(m_renderer, m_pen, zqTimeText().shortNumber(number),
        {{middle.x, middle.y}, NumberHeight, isTurnedOver ? angle + zqMaths::Pi : angle});
}
