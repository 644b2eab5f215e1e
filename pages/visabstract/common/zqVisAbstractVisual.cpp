#include "zqVisAbstractVisual.h"

#include "zqMusic.h"
#include "zqVantrelSpectrum.h"

#include <algorithm>

static constexpr float FramesPerSecond = 30;
static constexpr float LevelFallPerSecond = 1.2f;
static constexpr float TurnMargin = 0.001f; ///< seconds
static constexpr int BeatsPerTurn = 2; ///< faster, a turning figure is a blur
static constexpr float SlowestBeam = 0.01f; ///< distance per point: a small figure is as bright as a large one
static constexpr float LowestPitch = 100; ///< Hz
static constexpr float HighestPitch = 10000;

zqVisAbstractVisual::zqVisAbstractVisual(size_t beatLists)
{
    m_is3d = true;
    m_scan.step = SlowestBeam;
    m_scan.isOrdered = false;
    std::vector<Trigger> triggers(beatLists);
    for (size_t list = 0; list < beatLists; ++list)
        triggers[list].family = int(list);
    setTriggers(std::move(triggers));
    setSteps(std::vector<Steps>(beatLists, {1}));
}

/// Until the first music the figure has its full size: there is something to see without an input, too.
zqVAMoment zqVisAbstractVisual::hear()
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds();
    m_level = m_music.hasHeardMusic ? std::max(m_music.level, m_level - LevelFallPerSecond * seconds) : 1;
    return {m_level, speedForTurns(1, BeatsPerTurn, TurnMargin), seconds * FramesPerSecond,
        m_music.spectrum->getMaxBinForHzInterval(LowestPitch, HighestPitch)};
}

void zqVisAbstractVisual::drawLine(const std::vector<OLPoint>& line)
{
    m_renderer->begin(OL_LINESTRIP);
    for (const OLPoint& p : line)
        addVertex({{p.x, p.y, p.z}, p.color});
    m_renderer->end();
}

void zqVisAbstractVisual::setupNextStepForAnimAndFamily(int, int family, int)
{
    if (beatStep(family) != 0)
        onBeats(family);
}

float zqVisAbstractVisual::beatsForStep(int, int, int family) const
{
    constexpr int Beats[] = {1, 1, 2, 4, 8}; // by the rows of the list
    return float(Beats[beatStep(family)]);
}
