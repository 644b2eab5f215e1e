#include "zqNewTempo.h"

#include "zqMaths.h"

#include <algorithm>

static constexpr int EvidenceNeeded = 2 * 60; ///< blocks
static constexpr int BlocksValid = 15 * 60;

static bool isNear(float a, float b)
{
    return zqMaths::isValueNearFrom(a, b, 5);
}

bool zqNewTempo::isRelated(float a, float b)
{
    return isNear(a, b) || isNear(a, 2 * b) || isNear(2 * a, b);
}

float zqNewTempo::process(float tracked, float beats, float repeated)
{
    const bool speaksForNew = isNear(repeated, beats) && !isRelated(tracked, repeated);
    if (speaksForNew && isNear(m_bpm, repeated))
        m_evidence = std::min(m_evidence + 1, EvidenceNeeded);
    else
        m_evidence = std::max(m_evidence - 1, 0);
    if (speaksForNew && m_evidence == 0)
        m_bpm = repeated;

    // It counts until the tracker has caught up, or should have.
    if (m_evidence == EvidenceNeeded)
        m_blocksLeft = BlocksValid;
    else if (m_blocksLeft > 0)
        --m_blocksLeft;
    if (isRelated(tracked, m_bpm))
        m_blocksLeft = 0;
    return m_blocksLeft > 0 ? m_bpm : tracked;
}
