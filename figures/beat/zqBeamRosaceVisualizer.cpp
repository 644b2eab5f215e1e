#include "zqBeamRosaceVisualizer.h"

#include "zqLineColors.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <cmath>

namespace {

constexpr unsigned Wheel[] = {0xFF0000, 0xFF6600, 0xFF9900, 0xFFFF00, 0x66FF00, 0x00FF00, 0x00FF66, 0x00FF99, 0x00FFFF,
    0x0066FF, 0x0099FF, 0x6600FF, 0x9900FF, 0xFF00FF};

constexpr int Strokes = 7;
constexpr int StrokePieces = 240;
constexpr float RosaceHalfLength = 0.98f;
constexpr float RosaceBend = 0.5f;
constexpr float OddDash = 1.4f; ///< every second stroke has longer dashes, the others have shorter ones

unsigned wheelColor(int i)
{
    return Wheel[i % int(std::size(Wheel))];
}

} // namespace

zqBeamRosaceVisualizer::zqBeamRosaceVisualizer()
    : m_rosette(this, {{&Rosette::waves, Shapes}, {&Rosette::dash, Shapes}, {&Rosette::oddTurns, Turns}})
{
    setTriggers({{0, Shapes}, {0, Waves}, {0, Colors}, {0, Turns}});
    setSteps({{2, 2}, {1, 2}, {1, 2}, {1, 2}});
}

void zqBeamRosaceVisualizer::onSilenceChanged(bool isSilent)
{
    if (isSilent)
        return;
    m_rosette.set({});
    m_wave = FirstWave;
    m_turn = FirstTurn;
    m_pieces = FirstPieces;
    m_firstColor = 0;
}

void zqBeamRosaceVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    const Rosette& now = m_rosette.now();
    Rosette& target = m_rosette.target();
    const auto random = [](int min, int max) {
        return zqRandomGenerator::instance()->generate(min, max);
    };
    if (family == Shapes && step == 0) {
        target.waves = zqMaths::rndFloatBetweenWithInterval(0.2f, 1.3f, now.waves, 20, 50);
        target.dash = zqMaths::rndFloatBetweenWithInterval(0.3f, 0.8f, now.dash, 20, 50);
    } else if (family == Shapes) {
        m_pieces = random(10, 19);
    } else if (family == Waves) {
        m_wave = {m_wave.value, speedForTurns(4, 16), -m_wave.direction};
    } else if (family == Colors) {
        m_firstColor = random(0, int(std::size(Wheel)) - 1);
    } else {
        m_turn = {m_turn.value, speedForTurns(float(random(2, 4)), 16), -m_turn.direction};
        if (random(0, 9) > 5)
            target.oddTurns = float(random(1, 3));
    }
}

void zqBeamRosaceVisualizer::draw()
{
    turn(m_wave);
    // While the odd strokes change to other turns they show parts of the angle, so it must not jump by a turn. Their
    // way is as long as the angle.
    m_turn.value += m_turn.speed * m_turn.direction * pace();
    if (!isStepRunning(0, Turns))
        m_turn.value = zqMaths::periodIntervalKeeper(m_turn.value, -zqMaths::Pi, zqMaths::Pi);

    const Rosette rosette = m_rosette.shown();
    for (int i = 0; i < Strokes; ++i)
        drawStroke(i, rosette);
}

void zqBeamRosaceVisualizer::drawStroke(int i, const Rosette& rosette)
{
    const bool isOdd = i % 2 == 1;
    const int pieces = isOdd ? 2 * m_pieces : m_pieces;
    const float dash = isOdd ? rosette.dash * OddDash : rosette.dash / OddDash;
    const float pose = m_turn.value * (isOdd ? rosette.oddTurns : 1) + float(i) * zqMaths::TwoPi / Strokes;
    const unsigned inner = wheelColor(i / 2 + m_firstColor);
    const unsigned outer = wheelColor(i / 2 + m_firstColor + 1);
    drawLine(StrokePieces, [&](float way) {
        const float along = (2 * way - 1) * RosaceHalfLength;
        zqVec2 point(along, -RosaceBend * std::sin(zqMaths::TwoPi * rosette.waves * way + m_wave.value));
        const float radius = point.magnitude();
        point.rotate(pose);
        const bool isLit = isOnDash(way, pieces, dash);
        return Vertex{{point.x, point.y, 0}, isLit ? zqColorUtil::mix(inner, outer, radius) : 0};
    });
}
