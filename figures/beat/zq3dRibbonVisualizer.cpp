#include "zq3dRibbonVisualizer.h"

#include "zqMaths.h"
#include "zqTurn.h"

#include <cmath>

namespace {

constexpr float RibbonTurnBeats = 16;
constexpr float RibbonLoudMusic = 0.3f; ///< of the first reactor's level
constexpr float FanAngles[] = {0.3f, 0.05f, 2 * zqMaths::Pi / 7, 0.5f, 0.1f}; ///< from ribbon to ribbon
constexpr int FullCircle = 2; ///< of them; the ribbons begin as a star

constexpr int RibbonPieces = 120;
constexpr unsigned FarColor = 0x444444;
constexpr unsigned RibbonColors[] = {0x00FF00, 0x0088FF, 0x0000FF, 0x8800FF, 0xFF00FF, 0xFF0000, 0xFFFF00};

/// Bends what reaches out of the picture back to its rim, however the scene is turned.
zqVec3 fitted(const zqVec3& point)
{
    const float distance = point.dotProduct(point);
    return point * (1 / std::sqrt(std::sqrt(1 + distance * distance)));
}

} // namespace

zq3dRibbonVisualizer::zq3dRibbonVisualizer()
    : m_curve(this,
        {{&Curve::depth, Depth}, {&Curve::offset, Depth}, {&Curve::cosine, Waves}, {&Curve::sine, Waves},
            {&Curve::ripple, Waves}, {&Curve::twist, Waves}})
{
    m_is3d = true;
    m_scan.cornerDwell = 0;
    for (int i = 0; i < Ribbons; ++i)
        m_folds[i].angle.value = m_folds[i].target = FanAngles[FullCircle] * float(i + 1);
    setTriggers(
        {{0, Fan, 4}, {0, Depth, 1, zqSoundEventUtil::MusicReactor, RibbonLoudMusic}, {0, Waves}, {0, Phases, 2}});
    setSteps({{int(std::size(FanAngles)), 4}, {1, 0.5f}, {4, 0.5f}, {3, 1}});
}

void zq3dRibbonVisualizer::setupNextStepForAnimAndFamily(int, int family, int step)
{
    if (family == Fan) {
        if (!isSilent())
            openFan(step);
    } else if (family == Depth) {
        Curve& target = m_curve.target();
        target.offset = zqMaths::rndFloatBetweenWithInterval(0, 1, target.offset, 0, 70);
        target.depth = zqMaths::rndFloatBetweenWithInterval(0.17f, 1, target.depth, 0, 70);
    } else if (family == Waves) {
        chooseWaves(step);
    } else {
        choosePhase(step);
    }
}

void zq3dRibbonVisualizer::openFan(int step)
{
    for (int i = 0; i < Ribbons; ++i) {
        m_folds[i].target = FanAngles[step] * float(i + 1);
        headFor(m_folds[i].angle, m_folds[i].target, speedForTurns(2, RibbonTurnBeats));
    }
}

void zq3dRibbonVisualizer::chooseWaves(int step)
{
    Curve& target = m_curve.target();
    const auto change = [](float& wave, float min, float max) {
        wave = zqMaths::rndFloatBetweenWithInterval(min, max, wave, 0, 40);
    };
    if (step == 3)
        change(target.twist, 0.01f, 3.3f);
    else
        change(target.cosine, 0.001f, 1.2f);
    if (step == 1 || step == 2)
        change(target.sine, 0.001f, 1.5f);
    if (step == 2)
        change(target.ripple, 0, 10.8f);
}

void zq3dRibbonVisualizer::choosePhase(int step)
{
    zqAnimatedAngle& phase = step == 0 ? m_cosinePhase : step == 1 ? m_sinePhase : m_turn;
    reverse(phase, speedForTurns(4, RibbonTurnBeats));
    if (step < 2)
        (step == 0 ? m_sinePhase : m_cosinePhase).speed = 0;
}

void zq3dRibbonVisualizer::draw()
{
    const Curve curve = m_curve.shown();
    for (int i = 0; i < Ribbons; ++i) {
        const zqTurn fan = zqTurn().turnedZ(m_folds[i].angle.value + m_turn.value);
        drawLine(RibbonPieces, [&](float way) {
            const float nearness = std::log10(1 + 99 * way) / 2;
            return Vertex{fan(fitted(pointOf(curve, way))), zqColorUtil::mix(FarColor, RibbonColors[i], nearness)};
        });
    }
    move();
}

/// In silence the curves lie flat.
zqVec3 zq3dRibbonVisualizer::pointOf(const Curve& curve, float way) const
{
    const float a = std::cos(2 * zqMaths::Pi * curve.cosine * way + m_cosinePhase.value);
    const float b = std::sin(2 * zqMaths::Pi * curve.sine * way + m_sinePhase.value);
    const float bent = std::sin(zqMaths::Pi * curve.twist * way + 2 * m_sinePhase.value);
    const float bentToo = std::cos(zqMaths::Pi * curve.twist * way + 4 * m_sinePhase.value);
    const float aside = (1 - way) * curve.offset - 0.005f * std::cos(zqMaths::Pi * curve.ripple * way);
    const float tail = zqColorUtil::lerpF(1, 0.8f, std::max(0.0f, way - 0.7f) / 0.3f);

    const float x = (0.4f * a * a + 0.3f * b * b + aside) * (isSilent() ? 0.9f : 1) - 0.09f * way * bent * bent;
    const float y = (0.4f * a + 0.3f * b + aside) * (isSilent() ? 0.1f : 1) - 0.04f * way * bentToo * bentToo;
    return {x * tail, y * tail, (1 - std::log10(1 + 99 * way) / 2) * curve.depth};
}

void zq3dRibbonVisualizer::move()
{
    for (zqAnimatedAngle* angle : {&m_cosinePhase, &m_sinePhase, &m_turn})
        turn(*angle);
    for (Fold& fold : m_folds) {
        turn(fold.angle);
        settle(fold.angle, fold.target);
    }
}
