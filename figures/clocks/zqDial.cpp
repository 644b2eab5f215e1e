#include "zqDial.h"

#include "zqColorUtil.h"

zqDial::zqDial(const char* name)
    : zqClockVisualizer(name)
{
    m_fps = 42;
    m_scan.startWait = 4;
}

void zqDial::drawHand(float angle, float from, float to, unsigned color, unsigned tipColor)
{
    constexpr int Shades = 10;
    drawLine(color == tipColor ? 1 : Shades, [&](float way) {
        return Vertex{placeAt(angle, from + way * (to - from)), zqColorUtil::mix(color, tipColor, way)};
    });
}

void zqDial::drawArc(float radius, float from, float to, unsigned color)
{
    drawColoredArc(radius, from, to, [color](float) { return color; });
}
