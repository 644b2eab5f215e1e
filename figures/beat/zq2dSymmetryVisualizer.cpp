#include "zq2dSymmetryVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"

#include <cmath>

static constexpr int ShownPieces = zqElasticLine::Points - 2; ///< the driven tip stays in the dark
static constexpr float Speed = 0.45f; ///< of the whips: faster, and the eye sees only flicker
static constexpr float CalmStrength = 0.04f;
static constexpr float WheelSpeed = 2; ///< of the colours and the first pushes, by that of the figure
static constexpr float HueWay = 80; ///< degrees
static constexpr float SecondHueWay = 40;

static zqElasticLine::Springs springsOf(float length)
{
    zqElasticLine::Springs springs;
    springs.rest = length;
    springs.push = 1.0f / 80;
    springs.friction = 0.0001f;
    springs.isTipFree = true;
    springs.reach = 0.7f;
    springs.maxSpeed = 0.5f;
    return springs;
}

static void crack(zqElasticLine& whip, float direction, float strength, float steps)
{
    constexpr float Weight = 100;
    const zqVec2 push(std::cos(direction), std::sin(direction));
    whip.push(zqElasticLine::Points - 1, push * (strength / Weight * steps));
    whip.move(steps);
}

zq2dSymmetryVisualizer::zq2dSymmetryVisualizer(const Settings& settings)
    : m_settings(settings)
    , m_first(springsOf(settings.springs))
    , m_second(springsOf(settings.springs))
{
    m_scan.startWait = 4; // up to 12 lines
    m_scan.cornerDwell = 1;
    setTriggers({{}});
    setSteps({{3, 2}});

    // The whips begin rolled up in a point.
    constexpr int StepsToUnroll = 300;
    for (int i = 0; i < StepsToUnroll; ++i) {
        crack(m_first, WheelSpeed * m_turn.speed * float(i), CalmStrength, 1);
        crack(m_second, -WheelSpeed * m_turn.speed * float(i), CalmStrength, 1);
    }
}

void zq2dSymmetryVisualizer::setupNextStepForAnimAndFamily(int, int, int step)
{
    constexpr float Turns[] = {2, 3, 1}; // in 16 beats
    m_turn.speed = speedForTurns(Turns[step], 16);
    m_turn.direction = -m_turn.direction;
}

void zq2dSymmetryVisualizer::draw()
{
    const float level = m_music.level;
    const float loud = zqMaths::normExp(level, 1);
    const float quiet = zqMaths::normLog(level, 4);
    const float steps = pace() * Speed;
    const float strength = 0.2f * quiet + 0.55f * loud + CalmStrength;
    const float wheel = WheelSpeed * m_turn.value;
    const float wandering = idle() * wheel; // pushed one way for good, the whips are but straight spokes
    crack(m_first, wandering + 20 * quiet + 100 * loud, strength, steps);
    crack(m_second, wandering + 100 * quiet + 100 * loud * loud, strength, steps);
    turn(m_turn);

    const float sector = zqMaths::TwoPi / float(m_settings.copies);
    Look look;
    look.scale = 0.02f * quiet + 0.08f * loud + 0.8f;
    look.distance = 0.05f * quiet + 0.35f * loud + 0.005f;
    for (int i = 0; i < m_settings.copies; ++i) {
        look.angle = float(i) * sector + m_turn.value;
        look.hue = wheel * 360 / zqMaths::TwoPi;
        look.hueWay = HueWay;
        drawWithMirrorImage(m_first, look);
        look.angle += m_settings.isSecondBetween ? sector / 2 : 0;
        look.hue += m_settings.secondHue;
        look.hueWay = SecondHueWay;
        drawWithMirrorImage(m_second, look);
    }
}

/// One line from the tip to the root and on to the other tip.
void zq2dSymmetryVisualizer::drawWithMirrorImage(const zqElasticLine& whip, const Look& look)
{
    const unsigned rootColor = zqColorUtil::colorHSV(look.hue, 1, 1);
    const unsigned tipColor = zqColorUtil::colorHSV(look.hue + look.hueWay, 1, 1);
    drawLine(2 * ShownPieces, [&](float way) {
        const int place = int(std::lround((2 * way - 1) * ShownPieces)); // below 0 on the mirror image
        const int i = std::abs(place);
        zqVec2 point = whip[i] * look.scale;
        point.y = place < 0 ? -point.y : point.y;
        point.x += look.distance;
        point.rotate(look.angle);
        return Vertex{
            {point.x, point.y, 0}, zqColorUtil::mix(rootColor, tipColor, float(i) / (zqElasticLine::Points - 1))};
    });
}
