#include "zqVisAbstractVisual.h"

#include "zqAudioBasic.h"
#include "zqMusicManager.h"
#include "zqVantrelGate.h"

static constexpr float FramesPerSecond = 30;
static constexpr float LevelFallPerSecond = 1.2f;
static constexpr float LevelRisePerSecond = 0.5f; ///< when the music is over
static constexpr float StepMargin = 0.005f; ///< seconds
static constexpr float StepPart = 0.98f; ///< of its beats, that it is over when the next one begins
static constexpr float TurnMargin = 0.001f; ///< seconds
static constexpr int BeatsPerTurn = 2; ///< faster, a turning figure is a blur

zqVisAbstractVisual::zqVisAbstractVisual()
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

/// In silence the figure opens to its full size: there is something to see before the music begins.
zqVAMoment zqVisAbstractVisual::hear(const zqVABaseData& data)
{
    m_signChange = data.signChange;
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    if (m_musicManager->m_vantrelGate->isSilent())
        m_level = std::min(1.0f, m_level + LevelRisePerSecond * seconds);
    else
        m_level = std::max(m_musicManager->m_audioBasic->mono, m_level - LevelFallPerSecond * seconds);
    return {m_level, speedForTurns(1, BeatsPerTurn, TurnMargin), seconds * FramesPerSecond};
}

void zqVisAbstractVisual::drawLine(const std::vector<OLPoint>& line)
{
    m_renderer->begin(OL_LINESTRIP);
    for (const OLPoint& p : line)
        m_renderer->vertex3(p.x, p.y, p.z, p.color);
    m_renderer->end();
}

void zqVisAbstractVisual::setupNextStepForAnimAndFamily(int, int, int)
{
    if (m_signChange != 0)
        reverse();
}

float zqVisAbstractVisual::durationForStep(int, int, int) const
{
    constexpr int Beats[] = {1, 1, 2, 4, 8}; // by the rows of the list
    return StepPart * float(Beats[m_signChange]) * durationForOneBeat(StepMargin);
}
