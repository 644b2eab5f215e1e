#include "zqRotCirclesVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr int Rings = 13;
static constexpr int Dances = 17;
static constexpr float DanceFrames = 325;
static constexpr float ChangeFrames = 40; ///< in which the rings glide to their places in the next dance
static constexpr double ClockSpeed = 0.001; ///< a frame
static constexpr float QuietestLevel = 0.45f; ///< in silence the rings stay as large as this
static constexpr float SmallestRadius = 0.06f;
static constexpr float Ripple = 0.25f; ///< of the radius, on the beat
static constexpr int Corners = 16;
static constexpr float Paleness = 0.25f;

zqRotCirclesVisualizer::zqRotCirclesVisualizer()
{
    m_is3d = true;
    m_fps = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
}

void zqRotCirclesVisualizer::onUpdate(zqSoundData*, float seconds)
{
    m_loudness.update(zqMaths::normExp(zqLoudness::of(*m_musicManager).ends(), 0.25f), seconds);
}

void zqRotCirclesVisualizer::draw()
{
    const SceneCamera camera(m_renderer, 5.9f, 5);
    m_clock += ClockSpeed * double(pace());
    m_sinceChange += pace();
    if (m_sinceChange >= DanceFrames) {
        m_sinceChange = 0;
        m_dance = (m_dance + 1) % Dances;
    }
    for (int i = 0; i < Rings; ++i)
        drawRing(i);
}

void zqRotCirclesVisualizer::drawRing(int ring)
{
    const float round = zqMaths::TwoPi * float(ring) / Rings;
    const Pose pose = poseOf(movesOf(m_dance, round));
    const float change = clamp01(m_sinceChange / ChangeFrames);
    const float arrived = change * change * (3 - 2 * change);
    const Pose last = change < 1 ? poseOf(movesOf((m_dance + Dances - 1) % Dances, round)) : pose;

    const float size = 0.8f * std::max(QuietestLevel, m_loudness.value()) + 0.1f;
    const unsigned color = zqColorUtil::mix(zqColorUtil::wheel(ring * 1536 / Rings + 512), 0xFFFFFF, Paleness);
    drawLine(Corners, [&](float way) {
        const int corner = int(std::lround(way * Corners)) % Corners;
        const float angle = zqMaths::TwoPi * float(corner) / Corners;
        const float ripple = 1 + (corner % 2 ? -Ripple : Ripple) * m_music.fastPulse * size;
        const zqVec3 point = zqVec3(std::cos(angle), std::sin(angle), 0) * (ripple * size);
        const auto placed = [&point](const Pose& pose) {
            return pose.place + pose.turn(point * std::max(SmallestRadius, std::fabs(pose.radius)));
        };
        return Vertex{placed(last) * (1 - arrived) + placed(pose) * arrived, color};
    });
}

zqRotCirclesVisualizer::Pose zqRotCirclesVisualizer::poseOf(const Moves& m)
{
    const auto turned = [](const zqTurn& turn, const zqVec3& angles) {
        return turn.turnedZ(angles.z).turnedY(angles.y).turnedX(angles.x);
    };
    const zqTurn outer = turned({}, m.turn1);
    const zqTurn middle = turned(turned({}, m.turn2), m.turn1);
    return {
        m.move1 + outer(m.move2) + middle(m.move3), turned(turned(turned({}, m.turn3), m.turn2), m.turn1), m.radius};
}

float zqRotCirclesVisualizer::clock(double speed) const
{
    return float(std::fmod(m_clock * speed, 2 * M_PI));
}

/// `round` is the ring's place among the others, 0 to 2 pi.
zqRotCirclesVisualizer::Moves zqRotCirclesVisualizer::movesOf(int dance, float round) const
{
    const auto wave = [this, round](double speed) {
        return std::sin(clock(speed) + round);
    };
    const float rest = std::max(QuietestLevel, m_loudness.value()) / 4;
    const float room = 1 - rest;
    const float spin = clock(50) + round;
    const float slow = clock(1) + round;
    const float breath = std::sin(clock(40));

    Moves m;
    m.radius = rest;
    switch (dance) {
    case 0:
        m.radius = wave(150) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = {2 * rest, 0, 0};
        m.turn2 = {0, 0, round};
        break;
    case 1:
        m.radius = 0.3f * wave(150);
        m.turn3 = {zqMaths::Pi / 4, 0, 0};
        m.move3 = {2 * rest * wave(100), 0, 0};
        m.turn2 = {0, round, 0};
        m.move2 = {0, 0, 2 * rest * wave(100)};
        m.turn1 = {round, 0, 0};
        m.move1 = m.move2;
        break;
    case 2:
    case 7:
        m.radius = wave(150) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = {m.radius, 0, 0};
        m.turn2 = {0, 0, 2 * round};
        break;
    case 3:
        m.radius = wave(50) / 2;
        m.turn3 = {slow, 0, 0};
        m.move3 = zqVec3(std::cos(slow), std::sin(slow), 0) * (room / 2 * breath);
        m.turn2 = {0, 0, 2 * round};
        break;
    case 4:
        m.radius = 0.1f;
        m.turn3 = {zqMaths::Pi / 4, 0, 0};
        m.move3 = zqVec3(std::cos(slow), std::sin(slow), 0) * (0.72f * breath);
        m.turn2 = {0, 0, round};
        m.move2 = {0.2f * wave(50), 0, 0};
        break;
    case 5:
        m.radius = wave(50) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = {m.radius, 0, 0};
        m.turn2 = {0, 0, round / 2};
        break;
    case 6:
        m.radius = 0.1f * wave(150);
        m.turn3 = {0, spin, spin};
        m.move3 = zqVec3(2 + wave(50), 0, 2 * breath * std::cos(slow)) * ((1 - m.radius) / 5);
        m.turn2 = {0, 0, spin};
        break;
    case 8:
        m.radius = wave(50) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = zqVec3(std::sin(std::sin(slow) * std::sin(round) + clock(40)), 0,
                      std::cos(std::cos(slow) * std::sin(round) + clock(40)))
            * ((1 - m.radius) / 2);
        m.move2 = {0, 0, m.radius / 2 * wave(100)};
        m.turn1 = {round / 2 + zqMaths::Pi, 0, 0};
        break;
    case 9:
        m.turn3 = {0, spin, 0};
        m.move3 = {room / 4 * (1 + std::sin(clock(50))), 0, 0};
        m.turn2 = {0, 0, round};
        m.radius = 0.9f - 2 * m.move3.x;
        break;
    case 10:
        m.radius = wave(50) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = {2 * rest * wave(100), 0, 0};
        m.turn2 = {0, 0, 2 * round};
        break;
    case 11:
        m.radius = wave(100) / 2;
        m.turn3 = {spin, 0, 0};
        m.move3 = zqVec3(1 + wave(100), 2 * breath * std::sin(slow), 0) * ((1 - m.radius) / 4);
        m.turn2 = {0, 0, 2 * round};
        break;
    case 12:
        m.turn3 = {spin, spin, 0};
        m.move3 = {0.42f * room * (1 + wave(150)), 0, 0};
        m.turn2 = {0, 0, round};
        break;
    case 13:
        m.turn3 = {spin, 0, 0};
        m.move3 = {0.42f * room * (1 + wave(150)), 0, 0};
        m.turn2 = {0, round - clock(50), 0};
        break;
    case 14:
    case 15: {
        // Each ring goes round the ball at a speed of its own, at its own height.
        const float longitude = clock(40 * double(round));
        const float across = 0.7f * room * std::cos(round);
        const zqVec3 along{std::cos(longitude) * across, 0, 0};
        const zqVec3 height{0, 0.7f * room * std::sin(round), 0};
        const zqVec3 deep{0, 0, std::sin(longitude) * across};
        m.turn3 = {round - clock(50), 0, 0};
        if (dance == 14) {
            m.radius = 0.2f * wave(100);
            m.move3 = along + height + deep;
        } else {
            m.radius = wave(150) / 2;
            m.move3 = along;
            m.turn2 = {0, spin, 0};
            m.move2 = height;
            m.move1 = deep;
        }
        break;
    }
    default:
        m.radius = 2 * rest;
        m.turn3 = {spin, 0, 0};
        m.move3 = {0.7f * room * std::sin(std::sin(slow) * std::sin(round) + clock(40)), 0, 0};
        m.move2 = {0, 0.7f * room * std::cos(std::cos(slow) * std::sin(round) + clock(40)), 0};
    }
    return m;
}
