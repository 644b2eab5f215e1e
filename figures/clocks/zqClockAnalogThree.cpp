#include "zqClockAnalogThree.h"

static constexpr float DigitHeight = 0.24f;
static constexpr float WidestTime = 0.96f; ///< within the circle
static constexpr float CircleRadius = 0.57f;
static constexpr float PointerTip = 0.8f;
static constexpr float PointerHalfWidth = zqMaths::Pi / 10; ///< at the circle
static constexpr float TickRadius = 0.93f;
static constexpr float ArcRadius = 0.99f;
static constexpr int TicksReach = 5; ///< seconds to each side of the pointer

zqClockAnalogThree::zqClockAnalogThree()
    : zqDial("Mixed")
{
}

void zqClockAnalogThree::drawTime(const zqDayTime& time)
{
    const float pointer = angleOf(time.second);
    const unsigned color = colorAt(pointer);
    m_pen.setColor(color);
    m_text.drawTime(m_renderer, m_pen, time, is24(), false, {{}, DigitHeight, 0, WidestTime});
    drawArc(CircleRadius, 0, zqMaths::TwoPi, color);
    for (const float side : {-PointerHalfWidth, PointerHalfWidth})
        drawLine(1, [&](float way) {
            return Vertex{way < 1 ? placeAt(pointer + side, CircleRadius) : placeAt(pointer, PointerTip), color};
        });

    drawColoredArc(ArcRadius, pointer, pointer + zqMaths::TwoPi * float(time.ms) / 1000, colorAt);
    for (int i = 0; i < 60; ++i) {
        const float length = i % 15 == 0 ? 0.105f : i % 5 == 0 ? 0.069f : 0.03f;
        if (distance(i, time.second) <= TicksReach)
            drawHand(angleOf(i), TickRadius - length, TickRadius, i == 0 ? color : colorAt(angleOf(i)));
    }
}
