#include "zq3dAutoDrawVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

namespace {

enum Family
{
    First,
    Second,
    Third,
    Fourth,
    Fifth,
    Colors
};

constexpr unsigned PenColors[] = {0xFF0000, 0xFF3300, 0xFF9900, 0xFFCC00, 0xFFFF00, 0xCCFF00, 0x66FF00, 0x33FF00,
    0x00FF00, 0x00FF33, 0x00FF66, 0x00FFCC, 0x00FFFF, 0x00CCFF, 0x0099FF, 0x0033FF, 0x0000FF, 0x3300FF, 0x6600FF,
    0xCC00FF, 0xFF00FF, 0xFF00CC, 0xFF0099, 0xFF0033};
constexpr float NearDistance = 0.27f;
constexpr float SecondPenDistance = 0.5f; ///< of TwoPens
constexpr int PenAngles = 3;

/// What a step does with one angle of every pen.
struct Spin
{
    int family;
    int step;
    int angle;
    int minTurns; ///< in 16 beats
    int maxTurns;
    int against; ///< turns the other way than this angle did
    int stopped = -1; ///< this one rests meanwhile
    float turn = 1; ///< how much of one counts as a turn
};

/// What tells the three kinds apart.
struct Plan
{
    int pens;
    int trail; ///< frames
    int colorStep; ///< from pen to pen
    std::vector<Spin> spins;
    std::vector<zqVantrelVisualizer::Trigger> triggers;
    std::vector<zqVantrelVisualizer::Steps> steps;
};

const Plan& planOf(zq3dAutoDrawVisualizer::Kind kind)
{
    constexpr auto Peaks = zqSoundEventUtil::VantrelBeatA;
    static const Plan Plans[] = {
        {3, 70, 2,
            {{First, 0, 1, 4, 6, 1}, {Second, 0, 0, 3, 4, 0}, {Third, 0, 2, 2, 5, 2}, {Fourth, 0, 3, 1, 2, 0},
                {Fifth, 0, 4, 3, 3, 1}, {Fifth, 1, 5, 3, 3, 2}},
            {{0, First, 4, Peaks}, {0, Second, 1, Peaks}, {0, Third, 2, Peaks}, {0, Fourth, 2, Peaks},
                {0, Colors, 1, Peaks}, {0, Fifth}},
            {{1}, {1}, {1}, {1, 2}, {2, 0.5f}, {2}}},
        {2, 270, 6,
            {{First, 0, 1, 5, 7, 1, 0}, {Second, 0, 2, 0, 3, -1, -1, 0.12f}, {Fourth, 0, 3, 6, 6, 0, 4},
                {Fifth, 0, 4, 6, 6, 1, 5}, {Fifth, 1, 5, 4, 4, 2, 4}},
            {{0, First, 2}, {0, Second}, {0, Fourth}, {0, Colors}, {0, Fifth}}, {{1}, {1}, {}, {1}, {2}, {2, 2}}},
        {2, 170, 12, {{Second, 0, 3, 4, 4, 0, 4}, {Third, 0, 4, 4, 4, 1, 5}, {Third, 1, 5, 4, 4, 2, 4}},
            {{0, First}, {0, Second}, {0, Third}, {0, Colors}}, {{1, 4}, {1}, {2, 0.5f}, {}, {}, {2}}},
    };
    return Plans[kind];
}

} // namespace

zq3dAutoDrawVisualizer::zq3dAutoDrawVisualizer(Kind kind)
    : m_kind(kind)
    , m_pens(size_t(planOf(kind).pens))
{
    m_is3d = true;
    setTriggers(planOf(kind).triggers);
    setSteps(planOf(kind).steps);
    reset();
}

void zq3dAutoDrawVisualizer::reset()
{
    m_swinging = 0;
    m_distance = 1;
    for (int i = 0; i < int(m_pens.size()); ++i) {
        const float start = float(i) * 0.4f * zqMaths::Pi; // no pen stands on the axis that it turns about
        const float side = i % 2 == 0 ? -1 : 1;
        Pen& pen = m_pens[size_t(i)];
        pen.color = i * planOf(m_kind).colorStep;
        pen.angles = {{{start, 0.02f, 1}, {start, 0.02f, 1}, {start, 0.01f, side}, {start + zqMaths::Pi, 0.02f, 1},
            {start, 0.02f, 1}, {start, 0.01f, side}}};
        pen.trail.clear();
    }
}

void zq3dAutoDrawVisualizer::onSilenceChanged(bool isSilent)
{
    if (m_kind == OneAngle && !isSilent)
        reset();
}

float zq3dAutoDrawVisualizer::beatsForStep(int step, int anim, int family) const
{
    const bool isLong = m_kind == OneAngle && family == First && m_swinging == 1;
    return (isLong ? 2 : 1) * zqVantrelVisualizer::beatsForStep(step, anim, family);
}

void zq3dAutoDrawVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (m_kind == OneAngle && family == First)
        swingNextAngle();
    for (Pen& pen : m_pens) {
        startSpins(family, step, pen);
        if (family == Colors && step == 0)
            pen.color = (pen.color + 1) % int(std::size(PenColors));
    }
}

/// The second angle, then the third, then the first; the pens draw large circles, then, to music, small ones.
void zq3dAutoDrawVisualizer::swingNextAngle()
{
    m_swinging = (m_swinging + 1) % PenAngles;
    for (Pen& pen : m_pens)
        for (int i = 0; i < PenAngles; ++i)
            pen.angles[i].speed = i == m_swinging ? speedForTurns(8, 16) : 0;
    const bool isNear = m_distance < 1;
    m_distance = isNear || !m_music.hasHeardMusic ? 1 : NearDistance;
}

void zq3dAutoDrawVisualizer::startSpins(int family, int step, Pen& pen) const
{
    for (const Spin& spin : planOf(m_kind).spins) {
        if (spin.family != family || spin.step != step)
            continue;
        zqAnimatedAngle& angle = pen.angles[spin.angle];
        const int turns = zqRandomGenerator::instance()->generate(spin.minTurns, spin.maxTurns);
        angle.speed = speedForTurns(float(turns) * spin.turn, 16);
        if (spin.against >= 0)
            angle.direction = -pen.angles[spin.against].direction;
        if (spin.stopped >= 0)
            pen.angles[spin.stopped].speed = 0;
    }
}

void zq3dAutoDrawVisualizer::draw()
{
    for (const Pen& pen : m_pens)
        if (pen.trail.size() > 0)
            drawTrail(pen);
    write();
}

void zq3dAutoDrawVisualizer::write()
{
    for (size_t i = 0; i < m_pens.size(); ++i) {
        const bool isInner = m_kind == TwoPens && i == 1;
        write(m_pens[i], isInner ? SecondPenDistance : m_distance);
        for (zqAnimatedAngle& angle : m_pens[i].angles)
            turn(angle);
    }
}

/// The pen moves far in a frame: points between keep its line round.
void zq3dAutoDrawVisualizer::write(Pen& pen, float distance)
{
    for (int i = 0; i < PointsPerFrame; ++i) {
        const float part = float(i) / PointsPerFrame;
        const auto swung = [&](int i) {
            const zqAnimatedAngle& angle = pen.angles[i];
            return angle.value + angle.speed * angle.direction * pace() * part;
        };
        const zqTurn pose = m_kind == OneAngle ? zqTurn().turnedX(swung(0)).turnedY(swung(1)).turnedZ(swung(2))
                                               : zqTurn().turnedZ(swung(0)).turnedY(swung(2)).turnedX(swung(1));
        pen.trail.push({pose({0, 0, distance}), PenColors[pen.color]});
    }
}

void zq3dAutoDrawVisualizer::drawTrail(const Pen& pen)
{
    const auto& a = pen.angles;
    const zqTurn pose = m_kind == OneAngle ? zqTurn().turnedX(a[3].value).turnedY(a[4].value).turnedZ(a[5].value)
                                           : zqTurn().turnedX(a[3].value).turnedZ(a[5].value).turnedY(a[4].value);
    const int last = std::min(pen.trail.size(), planOf(m_kind).trail * PointsPerFrame) - 1;
    drawLine(last, [&](float way) {
        const Point& point = pen.trail[last - int(std::lround(way * float(last)))];
        const zqVec3 place = pose(point.place);
        return Vertex{place, shadedByDepth(point.color, place.z)};
    });
}
