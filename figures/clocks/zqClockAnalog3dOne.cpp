#include "zqClockAnalog3dOne.h"

#include "SceneCamera.h"

static constexpr float Rim = 0.98f;
static constexpr float Analog3dOneHub = 0.06f;
static constexpr float RimHeight = 0.2f;

zqRockingDial::zqRockingDial(const char* name)
    : zqClockVisualizer(name)
{
    m_is3d = true;
    m_fps = 42;
    m_scan.startWait = 4;
}

zqTurn zqRockingDial::leaning(const zqDayTime& time, float part)
{
    const float second = time.secondAngle();
    return zqTurn().turned({std::cos(second), -std::sin(second), 0}, part * zqMaths::Pi / 2);
}

void zqRockingDial::drawSpoke(const zqTurn& turn, const zqVec3& from, const zqVec3& to, unsigned color)
{
    drawLine(1, [&](float way) { return Vertex{turn(from + (to - from) * way), color}; });
}

void zqRockingDial::drawRing(const zqTurn& turn, const zqDayTime& time, float height)
{
    constexpr int Whites = 3; ///< to each side
    constexpr unsigned White = 0xFFFFFF;
    for (int i = 0; i < 60; ++i) {
        const float angle = angleOf(i);
        const auto drawMark = [&](float to, unsigned color) {
            drawSpoke(turn, placeAt(angle, Rim, -height), placeAt(angle, Rim, to * height), color);
        };
        if (i % 15 == 0)
            drawMark(1, colorAt(angle));
        else if (i % 5 == 0)
            drawMark(-0.33f, colorAt(angle));
        else if (distance(i, time.second) <= Whites)
            drawMark(-0.8f, White);
    }
}

zqClockAnalog3dOne::zqClockAnalog3dOne()
    : zqRockingDial("3d")
{
}

void zqClockAnalog3dOne::drawTime(const zqDayTime& time)
{
    constexpr float LeastLean = 0.4f;
    constexpr float ArcReach = 0.2f; ///< radians to each side
    constexpr int ArcPieces = 8;
    const SceneCamera camera(m_renderer);
    const float lean = LeastLean + 0.4f * swing(time);
    const zqTurn turn = leaning(time, lean);
    const unsigned color = colorAt(angleOf(time.second));
    drawRing(turn, time, RimHeight);

    const float hundredths = zqMaths::TwoPi * float(time.ms) / 1000;
    const zqTurn arcTurn = leaning(time, lean + time.secondAngle() / (zqMaths::Pi / 2));
    drawLine(ArcPieces, [&](float way) {
        return Vertex{arcTurn(placeAt(hundredths + ArcReach * (2 * way - 1), Rim, -RimHeight)), color};
    });

    const auto drawHand = [&](float angle, float length) {
        drawSpoke(turn, placeAt(angle, Analog3dOneHub, -RimHeight), placeAt(angle, length, -RimHeight), color);
    };
    drawHand(angleOf(time.second), Rim);
    drawHand(time.minuteAngle(), 0.7f);
    drawHand(time.hourAngle(), 0.4f);
}
