#include "zqStatValue.h"

#include "zqBlockHistory.h"

#include <cmath>

static constexpr float Tiny = 0.005f; ///< values closer than this are alike, means and weights below it nothing

void zqStatValue::set(unsigned window)
{
    m_window = std::clamp(window, 1u, MaxWindow);
}

float zqStatValue::add(float x)
{
    pushNewest(m_history, x, m_window);
    m_count = std::min(m_count + 1, m_window);

    float weights = 0;
    float sum = 0;
    float below = 0;
#pragma omp simd reduction(+ : weights, sum, below)
    for (unsigned i = 1; i < m_count; ++i) {
        const float old = m_history[i];
        const float weight = 1 - (float(int(i)) + 0.5f) / float(int(m_count));
        weights += weight;
        sum += old * weight;
        below += (old < x ? weight : 0) + (std::abs(x - old) < Tiny ? weight * 0.5f : 0);
    }

    value = x;
    mean = weights < Tiny ? 0 : sum / weights;
    ratio = std::abs(mean) < Tiny ? 0 : x / mean;
    rank = weights < Tiny ? 0.5f : below / weights;

    // A window that has only begun to fill says little.
    const bool warmingUp = m_count < m_window / 12;
    const float trust = warmingUp ? m_count * 12.0f / m_window : 1;
    product = ratio * rank * trust;
    ratio *= trust;
    rank *= trust;
    return ratio;
}
