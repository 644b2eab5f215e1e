#include "zqBeatTracker.h"

#include "zqBlockHistory.h"
#include "zqClamp.h"

static constexpr unsigned ShortestLag = 3;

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

/// The strongest three beats in a row, one period apart, the newest counting most.
static float strongestRun(const float* history, unsigned lag)
{
    const float* second = history + lag;
    const float* third = second + lag;
    float best = 0;
#pragma omp simd reduction(max : best)
    for (unsigned i = 0; i < lag; ++i)
        best = std::max(best, 3 * history[i] + 2 * second[i] + third[i]);
    return best;
}

static unsigned offsetOf(float run, const float* history, unsigned lag)
{
    run *= 1 - 1e-6f; // the two sums may be rounded differently
    unsigned i = 0;
    while (i + 1 < lag && 3 * history[i] + 2 * history[i + lag] + history[i + 2 * lag] < run)
        ++i;
    return i;
}

void zqBeatTracker::add(float x)
{
    pushNewest(m_history, x, m_history.size());

    float best = 0;
    float bestRun = 0;
    unsigned bestLag = 0;
    for (unsigned lag = m_minLag; lag < m_maxLag; lag += 2) {
        const float run = strongestRun(m_history.data(), lag);
        if (run * m_weights[lag] > best) {
            best = run * m_weights[lag];
            bestRun = run;
            bestLag = lag;
        }
    }
    m_bestBpm = bestLag ? 1.0f / bestLag : 0;
    m_bestPhase = bestLag ? offsetOf(bestRun, m_history.data(), bestLag) * m_bestBpm : 0;
}
