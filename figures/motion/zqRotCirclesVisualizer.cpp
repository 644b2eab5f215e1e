#include "zqRotCirclesVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqTurn.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int CircleRings = 13;
constexpr float DanceFrames = 325;
constexpr double ClockSpeed = 0.001; ///< a frame
constexpr float QuietestLevel = 0.45f; ///< in silence the rings stay as large as this
constexpr float SmallestRadius = 0.06f;
constexpr float RingRadius = 0.9f; ///< of its size; the rest is room for the ripple
constexpr float Ripple = 1.0f / 9; ///< of the radius, on the beat
constexpr int Corners = 16;
constexpr float Paleness = 0.25f;

/// In their order, named by what the rings are like.
enum Dance
{
    Wreath,
    Knot,
    Blossom,
    Clover,
    Burst,
    Fan,
    Tumble,
    SecondBlossom, ///< the same once more
    Bouquet,
    Sphere,
    Bud,
    Whirl,
    Surge,
    Carousel,
    Ball,
    TwistedBall,
    Bunch,
    Dances
};

/// Where a ring is and how it lies there: turns about the middle and moves away from it, one after the other.
struct Pose
{
    float radius = 0;
    zqTurn turn;
    zqVec3 place;

    Pose turned(const zqVec3& axis, float radians) const
    {
        return {radius, turn.turned(axis, radians), zqTurn().turned(axis, radians)(place)};
    }
    Pose turnedX(float radians) const { return turned(zqVec3::X_VECTOR, radians); }
    Pose turnedY(float radians) const { return turned(zqVec3::Y_VECTOR, radians); }
    Pose turnedZ(float radians) const { return turned(zqVec3::Z_VECTOR, radians); }
    Pose moved(float x, float y = 0, float z = 0) const { return {radius, turn, place + zqVec3(x, y, z)}; }

    zqVec3 operator()(const zqVec3& point) const
    {
        return place + turn(point * std::max(SmallestRadius, std::fabs(radius)));
    }
};

/// What a ring's steps are made of.
struct Moment
{
    double clock;
    float ring; ///< its place among the others, 0 to 2 pi
    float size; ///< of a ring at rest

    /// Of all rings alike.
    float angle(double speed) const { return float(std::fmod(clock * speed, 2 * M_PI)); }
    /// Each a little ahead of the one before it.
    float wave(double speed) const { return std::sin(angle(speed) + ring); }
};

Pose poseIn(int dance, const Moment& t)
{
    const float ring = t.ring;
    const float room = 1 - t.size;
    const float spin = t.angle(50) + ring;
    const float slow = t.angle(1) + ring;
    const float breath = std::sin(t.angle(40));
    // Round the middle in a bunch that opens and closes.
    const float bunchX = std::sin(std::sin(slow) * std::sin(ring) + t.angle(40));
    const float bunchY = std::cos(std::cos(slow) * std::sin(ring) + t.angle(40));
    // Round a ball, each at its own height and speed.
    const float longitude = t.angle(40 * double(ring));
    const float ballX = 0.7f * room * std::cos(ring) * std::cos(longitude);
    const float ballY = 0.7f * room * std::sin(ring);
    const float ballZ = 0.7f * room * std::cos(ring) * std::sin(longitude);

    const auto ringOf = [](float radius) {
        return Pose{radius, {}, {}};
    };
    switch (dance) {
    case Wreath:
        return ringOf(t.wave(150) / 2).turnedX(spin).moved(2 * t.size).turnedZ(ring);
    case Knot: {
        const float way = 2 * t.size * t.wave(100);
        const Pose pose = ringOf(0.15f * t.wave(150)).turnedX(zqMaths::Pi / 4).moved(way);
        return pose.turnedY(ring).moved(0, 0, way).turnedX(ring).moved(0, 0, way);
    }
    case Clover: {
        const float way = room / 2 * breath;
        const Pose pose = ringOf(t.wave(50) / 2).turnedX(slow);
        return pose.moved(way * std::cos(slow), way * std::sin(slow)).turnedZ(2 * ring);
    }
    case Burst: {
        const float way = 0.72f * breath;
        const Pose pose = ringOf(0.1f).turnedX(zqMaths::Pi / 4);
        return pose.moved(way * std::cos(slow), way * std::sin(slow)).turnedZ(ring).moved(0.2f * t.wave(50));
    }
    case Fan:
        return ringOf(t.wave(50) / 2).turnedX(spin).moved(t.wave(50) / 2).turnedZ(ring / 2);
    case Tumble: {
        const float radius = 0.1f * t.wave(150);
        const float way = (1 - radius) / 4;
        const Pose pose = ringOf(radius).turnedZ(spin).turnedY(spin);
        return pose.moved(way * (2 + t.wave(50)), 0, 2 * way * breath * std::cos(slow)).turnedZ(spin);
    }
    case Bouquet: {
        const float radius = t.wave(50) / 2;
        const float way = (1 - radius) / 2;
        const Pose pose = ringOf(radius).turnedX(spin);
        return pose.moved(way * bunchX, 0, way * bunchY + radius / 2 * t.wave(100)).turnedX(ring / 2 + zqMaths::Pi);
    }
    case Sphere: {
        const float way = room / 4 * (1 + std::sin(t.angle(50)));
        return ringOf(1 - 2 * way).turnedY(spin).moved(way).turnedZ(ring);
    }
    case Bud:
        return ringOf(t.wave(50) / 2).turnedX(spin).moved(2 * t.size * t.wave(100)).turnedZ(2 * ring);
    case Whirl: {
        const float radius = t.wave(100) / 2;
        const float way = (1 - radius) / 4;
        const Pose pose = ringOf(radius).turnedX(spin);
        return pose.moved(way * (1 + t.wave(100)), 2 * way * breath * std::sin(slow)).turnedZ(2 * ring);
    }
    case Surge:
        return ringOf(t.size).turnedY(spin).turnedX(spin).moved(room / 2 * (1 + t.wave(150))).turnedZ(ring);
    case Carousel: {
        const Pose pose = ringOf(t.size).turnedX(spin).moved(room / 2 * (1 + t.wave(150)));
        return pose.turnedY(ring - t.angle(50));
    }
    case Ball:
        return ringOf(t.wave(100) / 5).turnedX(ring - t.angle(50)).moved(ballX, ballY, ballZ);
    case TwistedBall: {
        const Pose pose = ringOf(t.wave(150) / 2).turnedX(ring - t.angle(50)).moved(ballX);
        return pose.turnedY(spin).moved(0, ballY, ballZ);
    }
    case Bunch:
        return ringOf(t.size).turnedX(spin).moved(room * bunchX, room * bunchY);
    default: // Blossom and SecondBlossom
        return ringOf(t.wave(150) / 2).turnedX(spin).moved(t.wave(150) / 2).turnedZ(2 * ring);
    }
}

} // namespace

zqRotCirclesVisualizer::zqRotCirclesVisualizer()
{
    m_is3d = true;
    m_fps = 40;
    m_stepsPerSecond = 40;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
}

void zqRotCirclesVisualizer::onUpdate(zqSoundData*, float seconds)
{
    m_loudness.update(zqMaths::normExp(zqLoudness::of(m_music).ends(), 0.25f), seconds);
}

void zqRotCirclesVisualizer::draw()
{
    m_clock += ClockSpeed * double(pace());
    m_sinceChange += pace();
    if (m_sinceChange >= DanceFrames) {
        m_sinceChange = 0;
        m_dance = (m_dance + 1) % Dances;
    }
    const float level = std::max(QuietestLevel, m_loudness.value());
    for (int i = 0; i < CircleRings; ++i) {
        const Moment moment{m_clock, zqMaths::TwoPi * float(i) / CircleRings, level / 4};
        drawRing(i, 0.8f * level + 0.1f, poseIn(m_dance, moment));
    }
}

template <class Placed> void zqRotCirclesVisualizer::drawRing(int ring, float size, Placed placed)
{
    const unsigned color
        = zqColorUtil::mix(zqColorUtil::wheel(ring * zqColorUtil::WheelSteps / CircleRings + 512), 0xFFFFFF, Paleness);
    drawLine(Corners, [&](float way) {
        const int corner = int(std::lround(way * Corners)) % Corners;
        const float angle = zqMaths::TwoPi * float(corner) / Corners;
        const float ripple = 1 + (corner % 2 ? -Ripple : Ripple) * m_music.fastPulse * size;
        return Vertex{placed(zqVec3(std::cos(angle), std::sin(angle), 0) * (RingRadius * ripple * size)), color};
    });
}
