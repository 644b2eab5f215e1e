#include "zqHybridAnima.h"

#include "zqClamp.h"
#include "zqColorUtil.h"
#include "zqMusicManager.h"
#include "zqTempoAC.h"
#include "zqVantrelGate.h"

#include <cmath>

static constexpr int Options = 4;

zqHybridAnima::zqHybridAnima()
{
    m_confidence.decayBase = 0.15f;
}

void zqHybridAnima::process(const zqMusicManager* music)
{
    const float confidence = (music->m_tempoAc40->confidence + music->m_tempoAc117->confidence) / 2;
    m_confidence.add(clamp01(confidence * 1.3f - 0.3f));
    const float energy = (0.5f * music->m_tempoAc175->beatPulse + music->m_hybridFresh + music->volumePowerPost()) / 3;
    m_selector.process(m_confidence.mean, Options, energy, 0.4f, 0.6f, 1.11f, music->m_tempoAc117->phaseStep);

    level = music->m_vantrelGate->isSilent() ? 0
                                             : zqColorUtil::lerpF(levelOf(m_selector.previous, music),
                                                 levelOf(m_selector.target, music), m_selector.progress);
}

/// The first options rise with every beat, the others swing up and down over a bar.
float zqHybridAnima::levelOf(int option, const zqMusicManager* music) const
{
    if (option < 2)
        return clamp01(1 - music->m_tempoAc40->beatPulse);
    return clamp01(1 - std::abs(2 * music->m_tempoAc20->phase - 1));
}
