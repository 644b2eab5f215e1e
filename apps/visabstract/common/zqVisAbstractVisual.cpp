#include "zqVisAbstractVisual.h"

#include "zqAudioBasic.h"
#include "zqMaths.h"
#include "zqMusicManager.h"

static constexpr float StepMargin = 0.005f; ///< seconds
static constexpr float StepPart = 0.98f; ///< of its beats, that it is over when the next one begins
static constexpr float TurnMargin = 0.001f; ///< seconds
static constexpr int BeatsPerTurn = 2; ///< faster, a turning figure is a blur
static constexpr float FramesPerSecond = 30;
static constexpr float LevelFallPerSecond = 1.2f;
static constexpr float LevelExponent = 2;
static constexpr float QuietestSize = 0.2f;

zqVisAbstractVisual::zqVisAbstractVisual(int angleCount)
    : m_angles(angleCount)
{
    m_is3d = true;
    setTriggers({{}});
}

/// All lines are curves. Where they seem to have corners the beam is slow already.
void zqVisAbstractVisual::onShouldStart()
{
    zqVantrelVisualizer::onShouldStart();
    OLRenderParams params = m_renderer->renderParams();
    params.corner_dwell = 0;
    m_renderer->setRenderParams(&params);
}

static float treated(float level, int treatment)
{
    switch (treatment) {
    case zqVABaseData::Log:
        return zqMaths::normLog(level, LevelExponent);
    case zqVABaseData::Exp:
        return zqMaths::normExp(level, LevelExponent);
    default:
        return level;
    }
}

void zqVisAbstractVisual::startFrame(const zqVABaseData& data)
{
    m_data = data;
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    m_level = std::max(m_musicManager->m_audioBasic->mono, m_level - LevelFallPerSecond * seconds);
    m_loudness = treated(m_level, data.audioTreatment);
    m_beatStep = speedForTurns(1, BeatsPerTurn, TurnMargin);
    m_pace = seconds * FramesPerSecond;
}

float zqVisAbstractVisual::loudness(bool isLinked) const
{
    return isLinked ? QuietestSize + (1 - QuietestSize) * m_loudness : 1;
}

void zqVisAbstractVisual::turn(zqAnimatedAngle& angle, const zqVASpeed& speed) const
{
    if (speed.isHome)
        angle.value = 0;
    angle.speed = speed.step(m_beatStep) * m_pace;
    angle.update(0, zqMaths::TwoPi, true);
}

zqVAColors zqVisAbstractVisual::colors(float beatHue) const
{
    switch (m_data.colorLink) {
    case zqVABaseData::ColorAudioSignal:
        return {m_data, m_loudness * 360};
    case zqVABaseData::ColorSameAsBpmLink:
        return {m_data, beatHue * 360 / zqMaths::TwoPi};
    default:
        return {m_data, 0};
    }
}

void zqVisAbstractVisual::setupNextStepForAnimAndFamily(int, int, int)
{
    if (m_data.signChange == 0)
        return;
    for (zqAnimatedAngle& angle : m_angles)
        angle.direction = -angle.direction;
}

float zqVisAbstractVisual::durationForStep(int, int, int) const
{
    constexpr int Beats[] = {1, 1, 2, 4, 8};
    return StepPart * float(Beats[m_data.signChange]) * durationForOneBeat(StepMargin);
}
