#include "zqClockAnalog3dTwo.h"

#include "SceneCamera.h"
#include "zqColorUtil.h"

static constexpr float Analog3dTwoHub = 0.06f;
static constexpr float RingHeight = 0.05f;

zqClockAnalog3dTwo::zqClockAnalog3dTwo()
    : zqRockingDial("Flower")
{
}

void zqClockAnalog3dTwo::drawTime(const zqDayTime& time)
{
    const float open = swing(time) / 2;
    const float half = open / 2;
    const zq3dBezierCurve secondPetal{
        {Analog3dTwoHub, 0, 0}, {0.98f, 0, 0}, {0.26f + 0.3f * open, half, 0.1f + 0.9f * open}, {0.49f, -0.49f, 0}};
    const zq3dBezierCurve minutePetal{{Analog3dTwoHub, 0, 0}, {0.82f, 0, 0},
        {0.224f + 0.082f * half, 0.082f * half, 0.246f * half + 0.082f}, {0.41f, 0.1f + 0.164f * half, -0.082f * half}};
    const zq3dBezierCurve hourPetal{{Analog3dTwoHub, 0, 0}, {0.56f, 0, 0},
        {0.172f + 0.056f * half, 1.624f * half, 1.232f * half + 0.056f}, {0.28f, 0.14f + 0.28f * half, 0}};

    const SceneCamera camera(m_renderer);
    const zqTurn dial = leaning(time, open);
    const float second = time.secondAngle();
    const unsigned color = colorAt(angleOf(time.second));
    const float spin = zqMaths::TwoPi * float(time.ms) / 1000;
    const float fan = zqMaths::Pi / 2 * (1 + open); ///< between two petals of a hand
    for (int i = 0; i < 3; ++i)
        drawPetal(dial, secondPetal, spin - float(i) * (0.6f + 2 * open), second, colorAt(angleOf(time.second - 2 * i)),
            i % 2 == 1);
    for (int i = 0; i < 2; ++i)
        drawPetal(dial, minutePetal, second - float(i) * fan, time.minuteAngle(), color, i == 1);
    for (int i = 0; i < 2; ++i)
        drawPetal(dial, hourPetal, second - zqMaths::Pi / 2 - float(i) * fan, time.hourAngle(), color, i == 1);
    drawRing(dial, time, RingHeight);
}

void zqClockAnalog3dTwo::drawPetal(
    const zqTurn& dial, const zq3dBezierCurve& petal, float spin, float angle, unsigned color, bool isInward)
{
    constexpr int Pieces = 24;
    constexpr float ShadeOfDepth = 3; ///< behind the dial
    const zqTurn towards = zqTurn().turnedX(spin).turnedZ(angle - zqMaths::Pi / 2).turnedX(zqMaths::Pi);
    drawLine(Pieces, [&](float way) {
        const zqVec3 place = towards(petal.getPoint(isInward ? 1 - way : way));
        const float shade = std::clamp(-ShadeOfDepth * place.z, 0.0f, 1.0f);
        return Vertex{dial(place - zqVec3(0, 0, RingHeight)), zqColorUtil::shaded(color, shade)};
    });
}
