#include "zqAutoDrawFigure.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>

static constexpr float QuietestTrail = 0.55f;
static constexpr float SmallestTrail = 0.5f; ///< the music moves only what is beyond it
static constexpr float VariationDepth = 0.5f; ///< of the ball, at 100 percent
static constexpr float ThornRadius = 0.5f; ///< where each pen is for a frame when the beat gives it a new distance
static constexpr float LongestStep = 0.07f; ///< of a pen, radians
static constexpr float AgeError = 0.1f; ///< frames; the ages along a trail are sums
static constexpr float RoomyCopies = 4; ///< more have shorter trails: a frame has no room for them
static constexpr float RaggedEffort = 1.5f; ///< more of a smooth trail's, at 100 percent
static constexpr float ShortTrail = 27; ///< frames ...
static constexpr float ShortestTrail = 0.7f; ///< ... and the length that one has at least, or it would be a spot

namespace {
/// The lists of beat steps.
enum BeatList
{
    RotateSigns,
    RayTiming,
    DrawSigns
};
} // namespace

zqAutoDrawFigure::zqAutoDrawFigure()
    : zqVAFigure(0)
{
    m_line.reserve(TrailFrames * MostPenSteps + 1);
}

void zqAutoDrawFigure::onBeats(int list)
{
    const auto turnBack = [](zqAnimatedAngle& angle) {
        angle.direction = -angle.direction;
    };
    m_isVariationDue |= list == RayTiming;
    for (Drawer& drawer : m_drawers) {
        if (list == RotateSigns)
            std::for_each(drawer.rotate.begin(), drawer.rotate.end(), turnBack);
        else if (list == DrawSigns) {
            // The angle about y goes on, so that the pen takes a new way back.
            turnBack(drawer.draw[0]);
            turnBack(drawer.draw[2]);
        }
    }
}

void zqAutoDrawFigure::draw(const zqAutoDrawComData& settings, const zqVAMoment& moment, zqVAPen& pen)
{
    // The axes of each trail's turns.
    static const std::array<zqVec3, 3> Axes[] = {
        {zqVec3::X_VECTOR, zqVec3::Y_VECTOR, zqVec3::Z_VECTOR},
        {zqVec3::Y_VECTOR, zqVec3::Z_VECTOR, zqVec3::X_VECTOR},
        {zqVec3::X_VECTOR, zqVec3::Z_VECTOR, zqVec3::Y_VECTOR},
    };
    const zqAutoDrawComData data = settings.awake();
    startFrame(data.base, moment);
    for (int i = 0; i < int(m_drawers.size()); ++i) {
        Drawer& drawer = m_drawers[i];
        for (int axis = 0; axis < int(drawer.rotate.size()); ++axis)
            turn(drawer.rotate[axis], data.rotateSpeed(i, axis));
        if (data.isAtRest(i))
            continue;
        vary(drawer, data, data.drawers[i].rayVariation);
        movePen(drawer, {data.drawSpeed(i, 0), data.drawSpeed(i, 1), data.drawSpeed(i, 2)});
    }
    m_isVariationDue = false;

    const float effort = float(copies()) * (1 + data.raggedness() * RaggedEffort);
    m_mostFrames = TrailFrames * std::min(1.0f, RoomyCopies / effort);
    const auto& [x, y, z] = m_drawers[0].rotate;
    const bool isHueLinked = data.base.bpmLink == zqAutoDrawComData::BpmRotationABC;
    const zqVAColors lineColors = colors(isHueLinked ? (x.value + y.value + z.value) / 3 : 0);
    for (int i = 0; i < int(m_drawers.size()); ++i) {
        const Drawer& drawer = m_drawers[i];
        for (int copy = 0; copy < copies() && !data.isAtRest(i); ++copy) {
            zqTurn pose = zqTurn().turnedZ(copyAngle(copy));
            for (int axis = 0; axis < int(drawer.rotate.size()); ++axis)
                pose = pose.turned(Axes[i][axis], drawer.rotate[axis].value);
            makeTrail(drawer, trailSize(data, i), pose, lineColors, copy);
            pen.drawLine(m_line);
        }
    }
}

/// In half of all cases it stays on the ball.
static float variedRadius(int rayVariation)
{
    const float inward = 2 * zqRandomGenerator::instance()->rand01() - 1;
    return 1 - VariationDepth * std::max(0.0f, inward) * float(rayVariation) / 100;
}

void zqAutoDrawFigure::vary(Drawer& drawer, const zqAutoDrawComData& data, int rayVariation)
{
    drawer.lastRadius = drawer.radius;
    if (data.rayTimingVariationLink != 0)
        varyOnBeat(drawer, data, rayVariation);
    else if (data.base.audioLink != 0)
        drawer.radius = 1; // it is up to the music
    else
        drawer.radius = variedRadius(rayVariation);
}

void zqAutoDrawFigure::varyOnBeat(Drawer& drawer, const zqAutoDrawComData& data, int rayVariation)
{
    drawer.radius = m_isVariationDue ? ThornRadius : drawer.beatRadius;
    if (!m_isVariationDue)
        return;
    const bool isLevel = data.base.audioLink != 0 || rayVariation == 0;
    drawer.beatRadius = isLevel ? 1 - VariationDepth * (1 - level()) : variedRadius(rayVariation);
}

/// Unless the beat moves the pen, its variation tells how far the trail follows the music.
float zqAutoDrawFigure::trailSize(const zqAutoDrawComData& data, int drawer) const
{
    const bool isLinked = data.isLoudnessLinked(drawer);
    const float size = loudness(isLinked, QuietestTrail);
    if (!isLinked || data.rayTimingVariationLink != 0)
        return size;
    const float variation = level() * float(data.drawers[drawer].rayVariation) / 100;
    return SmallestTrail + (size - SmallestTrail) * (1 + variation) / 2;
}

void zqAutoDrawFigure::movePen(Drawer& drawer, const std::array<zqVASpeed, 3>& speeds)
{
    for (size_t axis = 0; axis < speeds.size(); ++axis)
        turn(drawer.draw[axis], speeds[axis]);

    const auto speedOf = [](const zqAnimatedAngle& a) {
        return a.speed * a.direction;
    };
    // Where a pen is slow, so many places would be a bright spot.
    const float speed = std::hypot(speedOf(drawer.draw[0]), speedOf(drawer.draw[1]), speedOf(drawer.draw[2]));
    const int steps = std::clamp(int(std::ceil(speed / LongestStep)), 1, MostPenSteps);
    for (int step = steps - 1; step >= 0; --step) {
        const float rest = float(step) / float(steps); // of this frame's way
        const auto angle = [&](const zqAnimatedAngle& a) {
            return a.value - speedOf(a) * rest;
        };
        const zqVec3 place = zqVec3(0, 0, drawer.lastRadius + (drawer.radius - drawer.lastRadius) * (1 - rest))
                                 .rotate3d(zqVec3::X_VECTOR, angle(drawer.draw[0]))
                                 .rotate3d(zqVec3::Y_VECTOR, angle(drawer.draw[1]))
                                 .rotate3d(zqVec3::Z_VECTOR, angle(drawer.draw[2]));
        drawer.trail.push({place, pace() / float(steps)});
    }
}

float zqAutoDrawFigure::shownFrames(const Drawer& drawer) const
{
    float age = 0;
    float length = 0;
    for (int i = 1; i < drawer.trail.size() && length < ShortestTrail; ++i) {
        const float way = drawer.trail[i].place.distance(drawer.trail[i - 1].place);
        const float part = std::min(1.0f, (ShortestTrail - length) / std::max(way, 1e-6f));
        age += part * drawer.trail[i - 1].pace;
        length += way;
    }
    return std::min(std::max(ShortTrail, age), m_mostFrames);
}

void zqAutoDrawFigure::makeTrail(
    const Drawer& drawer, float size, const zqTurn& pose, const zqVAColors& colors, int copy)
{
    m_line.clear();
    const float frames = shownFrames(drawer);
    const auto add = [&](const zqVec3& place, float age) {
        const zqVec3 p = pose(place) * size;
        // One colour for each frame: finer bands would blend to white.
        const float frame = std::floor(age + AgeError) / frames;
        m_line.push_back({p.x, p.y, p.z, colors.at(frame, frame * float(copy + 1) / float(copies()))});
    };
    add(drawer.trail[0].place, 0);
    float age = 0;
    for (int i = 1; i < drawer.trail.size() && age < frames; ++i) {
        // The end lies between two places, so that the trail is as long in every frame.
        const Footprint& next = drawer.trail[i - 1];
        const float part = std::min(1.0f, (frames - age) / next.pace);
        age += next.pace * part;
        add(next.place + (drawer.trail[i].place - next.place) * part, age);
    }
}
