#include "zqSpinningArcsVisualizer.h"

#include "zqColorUtil.h"
#include "zqMaths.h"
#include "zqMusic.h"
#include "zqRandomGenerator.h"
#include "zqTurn.h"

#include <cmath>

static constexpr int SpinningArcsPieces = 15;
static constexpr float FastestSpin = zqMaths::Pi / 18; ///< radians a frame
static constexpr float SlowestSpin = FastestSpin / 10;

zqSpinningArcsVisualizer::zqSpinningArcsVisualizer()
{
    m_is3d = true;
    m_scan.startWait = 4;
    m_scan.cornerDwell = 0;
    m_scan.isOrdered = false;
    for (Arc& arc : m_arcs) {
        arc.aboutX = {0, randRange(SlowestSpin, FastestSpin), zqMaths::rndSign()};
        arc.aboutY = {0, randRange(SlowestSpin, FastestSpin), zqMaths::rndSign()};
        arc.aboutZ = {0, randRange(SlowestSpin, FastestSpin), 1};
    }
}

void zqSpinningArcsVisualizer::onUpdate(zqSoundData*, float seconds)
{
    m_loudness.update(zqMaths::normLog(zqLoudness::of(m_music).full(), 1.0f / 3), seconds);
}

void zqSpinningArcsVisualizer::changeAxes()
{
    zqRandomGenerator& random = *zqRandomGenerator::instance();
    m_changed = (m_changed + 1) % Arcs;
    Arc& arc = m_arcs[m_changed];
    if (random.generate(0, 2) > 0)
        return;
    arc.spinsX = !arc.spinsX;
    m_arcs[random.generate(0, Arcs - 1)].spinsY = !arc.spinsY;
}

void zqSpinningArcsVisualizer::draw()
{
    if (m_music.fastPulse < m_lastBeat)
        changeAxes();
    m_lastBeat = m_music.fastPulse;
    m_spin.speed = m_music.fastPulse / 10;
    turn(m_spin);
    const float size = 0.5f + 0.5f * m_loudness.value();
    for (int i = 0; i < Arcs; ++i)
        drawArc(m_arcs[i], size * float(i + 1) / Arcs, zqColorUtil::wheel(i * zqColorUtil::WheelSteps / Arcs + 512));
}

void zqSpinningArcsVisualizer::drawArc(Arc& arc, float radius, unsigned color)
{
    if (arc.spinsX)
        turn(arc.aboutX);
    if (arc.spinsY)
        turn(arc.aboutY);
    turn(arc.aboutZ);
    const zqTurn pose
        = zqTurn().turnedZ(arc.aboutZ.value).turnedY(arc.aboutY.value).turnedX(arc.aboutX.value).turnedY(m_spin.value);
    drawLine(SpinningArcsPieces, [&](float way) {
        const float angle = way * zqMaths::Pi / 2;
        return Vertex{pose({radius * std::cos(angle), radius * std::sin(angle), 0}), color};
    });
}
