#include "zqStellarSphereVisualizer.h"

#include "SceneCamera.h"
#include "zqClamp.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

/// Where the spheres rest, radians.
struct Poses
{
    float spins[3];
    float turns[3];
};
constexpr Poses Crossed = {{0, zqMaths::Pi / 2, zqMaths::Pi / 3}, {0, 0, zqMaths::Pi / 2}};
constexpr Poses Even = {{0, zqMaths::Pi / 3, 2 * zqMaths::Pi / 3}, {0, 0, 0}};

struct Mode
{
    float span;
    float innermost;
    const Poses* poses; ///< none: the spheres spin
};
constexpr int Shell = 1; ///< the mode in which a shell surrounds two small spheres
constexpr Mode AllModes[] = {{0, 0, nullptr}, {0, 0.45f, &Crossed}, {1, 1, &Even}, {0.3f, 1, &Crossed},
    {0.1f, 1, nullptr}, {0.7f, 1, nullptr}, {0, 0, nullptr}, {0, 0, nullptr}};

constexpr unsigned Sets[][2] = {{0xFF3300, 0xFFFF00}, {0x0000FF, 0xFF00FF}, {0x00FF00, 0x0000FF}, {0x8800FF, 0x0000FF},
    {0x6600FF, 0xFF0000}, {0x0000FF, 0x880000}, {0xFFFF00, 0x00FF00}};

constexpr int Meridians = 12;
constexpr int HalfOfThem = Meridians / 2;
constexpr int StellarPieces = 24;
constexpr float ShortestRadius = 0.05f; ///< of a meridian that is drawn
constexpr float RoomInFront = 18; ///< for meridians of all spheres, in the time of a frame ...
constexpr float NoMoreRoom = 21; ///< ... and where every other one has gone
constexpr float Rim = 0.05f; ///< of a half sphere, where a meridian comes to the front

/// 1 in the middle of a way from 0 to 1, 0 at its ends.
float inMiddle(float place)
{
    return 1 - std::fabs(2 * place - 1);
}

} // namespace

zqStellarSphereVisualizer::zqStellarSphereVisualizer()
    : m_look(this, {{&Look::mode, Modes}, {&Look::leftColor, ColorSets}, {&Look::rightColor, ColorSets}})
    , m_shapes(
          this, {{&Shape::radius, Shapes}, {&Shape::innermost, Shapes}, {&Shape::span, Shapes}, {&Shape::fold, Shapes}})
{
    m_is3d = true;
    m_scan.startWait = 4;
    chooseColors(0);
    m_look.set(m_look.target());
    for (Pose& pose : m_poses)
        pose.spin.value = 0.1f;
    setTriggers({{0, Turns}, {1, Turns}, {2, Turns}, {0, Modes}, {0, GroupTurns}, {0, Shapes}, {0, ColorSets}});
    setSteps({{int(std::size(AllModes)), 8}, {2, 2}, {2, 1}, {1, 0.5f}, {2, 1}});
}

void zqStellarSphereVisualizer::setupNextStepForAnimAndFamily(int anim, int family, int step)
{
    if (family == Modes) {
        m_look.target().mode = step;
    } else if (family == ColorSets && step == 0) {
        chooseColors(zqRandomGenerator::instance()->generate(0, int(std::size(Sets)) - 1));
    } else if (family == Turns) {
        if (AllModes[m_look.now().mode].poses)
            takePoses();
        else
            startTurn(anim, step);
    } else if (family == Shapes) {
        chooseShapes();
    } else if (family == GroupTurns) {
        reverse(step == 0 ? m_group.spin : m_group.turn, speedForTurns(4, 16));
    }
}

void zqStellarSphereVisualizer::chooseColors(int set)
{
    m_look.target().leftColor = Sets[set][1];
    m_look.target().rightColor = Sets[set][0];
}

void zqStellarSphereVisualizer::chooseShapes()
{
    const Mode& mode = AllModes[m_look.now().mode];
    for (int i = 0; i < Spheres; ++i)
        m_shapes.target(i) = {1, mode.innermost, mode.span, mode.span < 1 ? 1.0f : 0.0f};
    if (m_look.now().mode == Shell)
        m_shapes.target(0) = m_shapes.target(1) = {0.35f, 1, 1, 0};
}

void zqStellarSphereVisualizer::startTurn(int sphere, int step)
{
    Pose& pose = m_poses[sphere];
    reverse(pose.spin, speedForTurns(step == 0 ? 2 : 4, 16));
    reverse(pose.turn, speedForTurns(step == 0 ? 4 : 3, 16));
}

void zqStellarSphereVisualizer::takePoses()
{
    const Poses& poses = *AllModes[m_look.now().mode].poses;
    const auto turnOnTo = [](zqAnimatedAngle& angle, float target) {
        constexpr float Fastest = 0.5f; // radians a frame
        angle.speed = std::min(Fastest, zqMaths::periodIntervalKeeper(target - angle.value, 0, zqMaths::TwoPi));
        angle.direction = 1;
    };
    for (int i = 0; i < Spheres; ++i) {
        turnOnTo(m_poses[i].spin, poses.spins[i]);
        turnOnTo(m_poses[i].turn, poses.turns[i]);
    }
}

void zqStellarSphereVisualizer::draw()
{
    const SceneCamera camera(m_renderer);
    turn(m_group.spin);
    turn(m_group.turn);
    for (int i = 0; i < Spheres; ++i)
        move(i);
    // Where folds bring too many meridians to the front, every other one fades out.
    const float oddLight = clamp01((NoMoreRoom - crowd()) / (NoMoreRoom - RoomInFront));
    for (int i = 0; i < Spheres; ++i)
        drawSphere(i, oddLight);
}

void zqStellarSphereVisualizer::move(int sphere)
{
    Pose& pose = m_poses[sphere];
    turn(pose.spin);
    turn(pose.turn);
    if (const Poses* poses = AllModes[m_look.now().mode].poses) {
        settle(pose.spin, poses->spins[sphere]);
        settle(pose.turn, poses->turns[sphere]);
    }
}

/// From 0 to a full turn; the second half lies in front.
float zqStellarSphereVisualizer::longitudeOf(int meridian, int sphere, const Shape& shape) const
{
    const float turned = m_poses[sphere].turn.value + m_group.turn.value;
    const float folded = meridian < HalfOfThem ? shape.fold * zqMaths::Pi : 0;
    return zqMaths::periodIntervalKeeper(
        float(meridian) * zqMaths::TwoPi / Meridians * shape.span + turned - folded, 0, zqMaths::TwoPi);
}

/// How many meridians lie in front; those at the rim count in part.
float zqStellarSphereVisualizer::crowd() const
{
    float inFront = 0;
    for (int i = 0; i < Spheres; ++i) {
        const Shape shape = m_shapes.shown(i);
        for (int meridian = 0; meridian < Meridians; ++meridian)
            inFront += clamp01(inMiddle(longitudeOf(meridian, i, shape) / zqMaths::Pi - 1) / Rim);
    }
    return inFront;
}

/// Bright where it faces the viewer, dark at its rim and its poles.
void zqStellarSphereVisualizer::drawSphere(int i, float oddLight)
{
    const Look look = m_look.shown();
    const Shape shape = m_shapes.shown(i);
    const float spin = m_poses[i].spin.value + m_group.spin.value;
    bool isUpwards = false;
    for (int meridian = 0; meridian < Meridians; ++meridian) {
        const float longitude = longitudeOf(meridian, i, shape);
        const float light = meridian % 2 == 0 ? 1 : oddLight;
        const float outwards = float(meridian % HalfOfThem) / HalfOfThem;
        const float radius = shape.radius * zqColorUtil::lerpF(shape.innermost, 1, outwards);
        if (longitude < zqMaths::Pi || radius < ShortestRadius || light == 0)
            continue;
        const float across = longitude / zqMaths::Pi - 1; // from rim to rim
        const unsigned color = zqColorUtil::mix(0, zqColorUtil::mix(look.leftColor, look.rightColor, across),
            light * zqMaths::normLog(inMiddle(across), 0.5f));
        isUpwards = !isUpwards;
        const zqTurn turned = zqTurn().turnedY(longitude).turnedZ(spin);
        drawLine(StellarPieces, [&](float way) {
            const float latitude = (way - 0.5f) * zqMaths::Pi * (isUpwards ? 1 : -1);
            return Vertex{turned({radius * std::cos(latitude), radius * std::sin(latitude), 0}),
                zqColorUtil::mix(0, color, zqMaths::normLog(inMiddle(way), 0.6f))};
        });
    }
}
