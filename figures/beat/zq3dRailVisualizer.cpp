#include "zq3dRailVisualizer.h"

#include "zqColorUtil.h"
#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

namespace {

constexpr int RailTurnBeats = 16;
constexpr int SleeperPieces = 12; ///< for the shade

constexpr std::array<unsigned, 24> AllColors = {0xFF0000, 0xFF3300, 0xFF3300, 0xFF3300, 0xFFFF00, 0x33FF00, 0x33FF00,
    0x33FF00, 0x00FF00, 0x00FF33, 0x00FF33, 0x00FF33, 0x00FFFF, 0x0033FF, 0x0033FF, 0x0033FF, 0x0000FF, 0x3300FF,
    0x3300FF, 0x3300FF, 0xFF00FF, 0xFF0033, 0xFF0033, 0xFF0033};

} // namespace

zq3dRailVisualizer::zq3dRailVisualizer()
{
    m_is3d = true;
    m_scan.startWait = 4;
    setTriggers({{0, Run, 4}, {0, Slow}, {0, Climb, 4}, {0, Tumble, 4}, {0, Colors}, {0, Turn}});
    setSteps({{1, 2}, {1, 2}, {1, 2}, {1, 2}, {2, 4}, {2, 1}});
    reset();
}

void zq3dRailVisualizer::reset()
{
    for (int i = 0; i < int(m_rails.size()); ++i) {
        Rail& rail = m_rails[i];
        const float start = float(i) * zqMaths::Pi / 2;
        rail.x = {start, 2.02f, 1};
        rail.y = {start, 0.01f, i == 0 ? -1.0f : 1.0f};
        rail.z = {start, 1.12f, 1};
        rail.trail.clear();
    }
    m_viewX = {3 * zqMaths::Pi / 2, 0.02f, 1};
    m_viewY = {zqMaths::Pi / 2, 0.02f, 1};
    m_viewZ = {zqMaths::Pi / 2, 0.01f, 1};
    chooseColors(0);
    m_rails[1].color = AllColors[2]; // until the first step
}

/// The rails have nearly opposite colours.
void zq3dRailVisualizer::chooseColors(int color)
{
    m_color = color % int(AllColors.size());
    m_rails[0].color = AllColors[m_color];
    constexpr int Middle = 13;
    m_rails[1].color = AllColors[m_color < Middle ? m_color + 11 : m_color - 12];
}

void zq3dRailVisualizer::onSilenceChanged(bool isSilent)
{
    if (!isSilent)
        reset();
}

void zq3dRailVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    const auto speed = [this](int minTurns, int maxTurns) {
        return speedForTurns(float(zqRandomGenerator::instance()->generate(minTurns, maxTurns)), RailTurnBeats);
    };
    for (Rail& rail : m_rails) {
        if (family == Run) {
            rail.x = {rail.x.value, speed(6, 8), -rail.x.direction};
            rail.z.speed /= 10;
        } else if (family == Slow) {
            rail.z = {rail.z.value, speed(1, 3), -rail.z.direction};
            rail.x.speed /= 2;
        } else if (family == Climb) {
            rail.y = {rail.y.value, speed(2, 6), -rail.y.direction};
        }
    }
    const Rail& last = m_rails.back();
    if (family == Tumble) {
        m_viewX = {m_viewX.value, speed(2, 4), -last.z.direction};
    } else if (family == Turn) {
        zqAnimatedAngle& turning = step == 0 ? m_viewY : m_viewZ;
        zqAnimatedAngle& resting = step == 0 ? m_viewZ : m_viewY;
        turning = {turning.value, speed(3, 5), step == 0 ? -last.x.direction : -last.y.direction};
        resting.speed = 0;
    } else if (family == Colors && step == 0) {
        chooseColors(m_color + 1);
    }
}

void zq3dRailVisualizer::draw()
{
    // A track that begins has a sleeper at once, or the picture would be dark.
    do {
        for (Rail& rail : m_rails)
            lay(rail);
    } while (m_rails[0].trail.size() < 2);
    for (int age = m_rails[0].trail.size() - 2; age >= 0; --age)
        drawSleeper(age);
    for (zqAnimatedAngle* angle : {&m_viewX, &m_viewY, &m_viewZ})
        turn(*angle);
}

void zq3dRailVisualizer::lay(Rail& rail) const
{
    const zqTurn pose = zqTurn().turnedZ(rail.z.value).turnedY(rail.y.value).turnedX(rail.x.value);
    rail.trail.push({pose({0, 0, 1}), rail.color});
    for (zqAnimatedAngle* angle : {&rail.x, &rail.y, &rail.z})
        turn(*angle);
}

/// The beam goes to and fro along the track. Its sleepers lie aslant: the second rail's end is a frame older.
void zq3dRailVisualizer::drawSleeper(int age)
{
    const zqTurn view = zqTurn().turnedX(m_viewX.value).turnedZ(m_viewZ.value).turnedY(m_viewY.value);
    const Point& left = m_rails[0].trail[age];
    const Point& right = m_rails[1].trail[age + 1];
    const zqVec3 from = view((age % 2 == 0 ? left : right).place);
    const zqVec3 to = view((age % 2 == 0 ? right : left).place);
    const unsigned color = zqColorUtil::mix(left.color, right.color, float(age) / LongestTrack);
    drawLine(SleeperPieces, [&](float way) {
        const zqVec3 place = from + (to - from) * way;
        return Vertex{place, shadedByDepth(color, place.z)};
    });
}
