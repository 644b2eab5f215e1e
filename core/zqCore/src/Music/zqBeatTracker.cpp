#include "zqBeatTracker.h"

#include "zqBlockHistory.h"
#include "zqClamp.h"

static constexpr unsigned ShortestLag = 3;
static constexpr float Loyalty = 1.1f; ///< how much better another beat must be than the one followed so far

void zqBeatTracker::set(unsigned minLag, unsigned maxLag)
{
    minLag = std::clamp(minLag, ShortestLag, MaxLag);
    maxLag = std::min(maxLag, MaxLag);
    if (minLag == m_minLag && maxLag == m_maxLag)
        return;
    m_minLag = minLag;
    m_maxLag = maxLag;

    // Full weight in the middle of the range, none at its ends.
    m_weights.fill(0);
    for (unsigned lag = minLag; lag < maxLag; ++lag) {
        const float place = (lag - minLag + 0.5f) / (maxLag - minLag) - 0.5f;
        m_weights[lag] = clamp01(2 * (1 - 4 * place * place));
    }
}

/// Three beats in a row, one period apart, the newest counting most.
static float runAt(const float* history, unsigned lag, unsigned offset)
{
    return 3 * history[offset] + 2 * history[offset + lag] + history[offset + 2 * lag];
}

static float strongestRun(const float* history, unsigned lag)
{
    float best = 0;
#pragma omp simd reduction(max : best)
    for (unsigned i = 0; i < lag; ++i)
        best = std::max(best, runAt(history, lag, i));
    return best;
}

void zqBeatTracker::add(float x)
{
    pushNewest(m_history, x);

    float best = 0;
    unsigned bestLag = 0;
    for (unsigned lag = m_minLag; lag < m_maxLag; lag += 2) {
        const float score = strongestRun(m_history.data(), lag) * m_weights[lag];
        if (score > best) {
            best = score;
            bestLag = lag;
        }
    }
    m_offset = bestLag ? findBeat(bestLag) : 0;
    m_lag = bestLag;
    m_bestBpm = bestLag ? 1.0f / bestLag : 0;
    m_bestPhase = m_offset * m_bestBpm;
}

/// How long ago the strongest beat of a period was. Of equally strong ones the beat that was followed so far counts,
/// so that the phase runs on instead of starting over with each.
unsigned zqBeatTracker::findBeat(unsigned lag) const
{
    const unsigned followed = (m_offset + 1) % lag;
    unsigned best = 0;
    float bestRun = 0;
    for (unsigned i = 0; i < lag; ++i) {
        const bool isFollowed = lag == m_lag && i == followed;
        const float run = runAt(m_history.data(), lag, i) * (isFollowed ? Loyalty : 1);
        if (run > bestRun) {
            bestRun = run;
            best = i;
        }
    }
    return best;
}
