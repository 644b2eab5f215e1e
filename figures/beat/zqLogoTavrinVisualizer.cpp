#include "zqLogoTavrinVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr std::array<unsigned, 9> Cycle
    = {0xFF0000, 0xFFFF00, 0xFF9933, 0xFF0000, 0x00FF33, 0x00FF99, 0x0066FF, 0x0000FF, 0xFF00FF};

constexpr int Heads = 3;

/// Where the relief takes a point of the drawing when it is fully open. A curve's end goes with the points beside it,
/// so that the line stays smooth there.
constexpr zqVec3 Flat = {0, 0, 0};
constexpr zqVec3 Neck = {0.1f, -0.1f, 0.13f};
constexpr zqVec3 Nape = {0, 0, -0.13f};
constexpr zqVec3 Face = {0, 0, 0.13f};
constexpr zqVec3 Throat = {0.05f, -0.05f, -0.1f};

struct Point
{
    float x;
    float y;
    const zqVec3& relief;
};
/// A line's start, then three points for each curve.
using Stroke = std::vector<Point>;

/// One head: its outline, the eye and a feather along the neck. The outline ends where that of the next head begins.
const std::vector<Stroke>& strokes()
{
    static const std::vector<Stroke> Strokes = {
        {{0.062f, -0.093f, Flat}, {0.22f, -0.2f, Flat}, {0.47f, -0.14f, Neck}, {0.6f, 0.1f, Neck}, {0.68f, 0.25f, Neck},
            {0.73f, 0.44f, Nape}, {0.68f, 0.6f, Nape}, {0.65f, 0.7f, Nape}, {0.56f, 0.79f, Face}, {0.42f, 0.78f, Face},
            {0.28f, 0.77f, Face}, {0.14f, 0.72f, Face}, {0.06f, 0.54f, Face}, {0.15f, 0.62f, Face},
            {0.23f, 0.63f, Face}, {0.31f, 0.6f, Face}, {0.39f, 0.57f, Face}, {0.44f, 0.52f, Throat},
            {0.45f, 0.43f, Throat}, {0.46f, 0.34f, Throat}, {0.4f, 0.23f, Flat}, {0.28f, 0.17f, Flat},
            {0.2f, 0.13f, Flat}, {0.1f, 0.12f, Flat}, {0.05f, 0.1f, Flat}},
        {{0.34f, 0.67f, Face}, {0.38f, 0.73f, Face}, {0.45f, 0.73f, Face}, {0.48f, 0.67f, Face}, {0.44f, 0.64f, Face},
            {0.39f, 0.64f, Face}, {0.34f, 0.67f, Face}},
        {{0.2f, -0.04f, Flat}, {0.34f, -0.06f, Flat}, {0.46f, 0.04f, Neck}, {0.52f, 0.16f, Neck}, {0.57f, 0.26f, Neck},
            {0.61f, 0.4f, Nape}, {0.57f, 0.5f, Nape}},
    };
    return Strokes;
}

constexpr zqVec3 TiltAxis = {0.70711f, 0.70711f, 0};
constexpr float LightRadius = 0.81f;
constexpr float LightDepth = 0.5f;
constexpr int Dots = 18; ///< on the whole circle

} // namespace

zqLogoTavrinVisualizer::zqLogoTavrinVisualizer()
{
    m_is3d = true;
    m_scan.cornerDwell = 6;
    setTriggers({{0, Tilts}, {0, Lights}, {0, Rocks}, {0, Colors}});
    setSteps({{3, 2}, {3, 2}, {1, 0.5f}, {1, 2}});
}

void zqLogoTavrinVisualizer::onUpdate(zqSoundData* soundData, float seconds)
{
    zqVantrelVisualizer::onUpdate(soundData, seconds);
    m_level.update(m_music.level, seconds);
}

void zqLogoTavrinVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Tilts) {
        constexpr float Turns[] = {2, 6, 4};
        reverse(m_tilt, speedForTurns(Turns[step], 16));
    } else if (family == Lights) {
        constexpr float Turns[] = {4, 6, 2};
        reverse(m_light, speedForTurns(Turns[step], 16));
    } else if (family == Rocks) {
        reverse(m_pitch, speedForTurns(1, 16));
        reverse(m_yaw, speedForTurns(4, 16));
    } else {
        reverse(m_roll, speedForTurns(3.5f, 16));
        m_hue = (m_hue + 1) % int(Cycle.size());
        m_trail.clear();
    }
}

void zqLogoTavrinVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 1.75f);
    leaveTrail();
    turn(m_light);
    turn(m_roll);
    swing(m_tilt, -0.35f * zqMaths::Pi, 0.35f * zqMaths::Pi);
    swing(m_pitch, 0, 0.2f * zqMaths::Pi);
    swing(m_yaw, -0.235f * zqMaths::Pi, 0.235f * zqMaths::Pi);
    for (int i = 0; i < Heads; ++i)
        drawHead(i);
    drawTrail();
}

void zqLogoTavrinVisualizer::drawHead(int i)
{
    const float slow = zqMaths::normExp(m_level.value(), 1);
    const float quick = zqMaths::normLog(m_level.value(), 4);
    const float size = 0.955f * (0.75f + 0.125f * (slow + quick));
    const float lift = 0.1f * quick + 0.04f * slow;
    const float relief = (0.55f + 0.45f * lift) * std::sin(m_light.value);
    const zqVec3 lifted = {0.2f * lift, 0.12f * lift, 0};
    const zqTurn placed
        = zqTurn().turned(TiltAxis, m_tilt.value).turnedZ(float(i) * zqMaths::TwoPi / Heads + m_roll.value);
    const zqTurn rocked = zqTurn().turnedX(m_pitch.value).turnedY(m_yaw.value);
    for (const Stroke& stroke : strokes()) {
        m_renderer->begin(OL_BEZIERSTRIP);
        for (const Point& point : stroke) {
            zqVec3 place = placed(zqVec3(point.x, point.y, 0) + lifted + point.relief * relief);
            place = rocked({place.x * size, place.y * size, place.z});
            const float shade = place.z < 0 ? 0.3f * clamp01((place.z + 0.63f) / 1.26f) : 0;
            m_renderer->vertex3(place.x, place.y, place.z, zqColorUtil::shaded(Cycle[m_hue], shade));
        }
        m_renderer->end();
    }
}

/// Points between the frames keep the trail round.
void zqLogoTavrinVisualizer::leaveTrail()
{
    for (int i = 0; i < PointsPerFrame; ++i)
        m_trail.push(m_light.value + m_light.speed * m_light.direction * pace() * float(i) / PointsPerFrame);
}

void zqLogoTavrinVisualizer::drawTrail()
{
    const zqTurn rocked
        = zqTurn().turned({0.89443f, 0, 0.44721f}, m_pitch.value).turned({0, 0.89443f, 0.44721f}, m_yaw.value);
    const int last = m_trail.size() - 1;
    drawLine(last, [&](float way) {
        const float angle = m_trail[int(std::lround(way * float(last)))];
        const zqVec3 place = rocked({LightRadius * std::cos(angle), LightRadius * std::sin(angle), LightDepth});
        const bool isDot = isOnDash(angle / zqMaths::TwoPi, 2 * Dots, 1);
        return Vertex{place, isDot ? zqColorUtil::shaded(Cycle[m_hue], zqMaths::normExp(0.8f * way, 0.5f)) : 0};
    });
}
