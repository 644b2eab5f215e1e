#include "zqReactorStages.h"

#include "zqClamp.h"

#include <algorithm>
#include <cmath>

static constexpr float BlocksPerStep = 2; ///< of the parameters that are times

/// Spreads a parameter of 0 to 1 evenly over whole numbers, leaving out the top one.
static float wholeStep(float parameter, float range, float start)
{
    return std::floor(std::clamp(parameter, 0.001f, 0.999f) * range + start);
}

float zqReactorStages::measure(float select, float scale) const
{
    scale = clamp01(scale);
    if (select < 1.0f / 3)
        return m_statistic.ratio / (scale * 19 + 1);
    if (select > 2.0f / 3)
        return std::pow(m_statistic.rank, scale * 7 + 1);
    return m_statistic.product / (scale * 9 + 1);
}

void zqReactorStages::setWindow(float historyTime)
{
    m_statistic.set(unsigned(wholeStep(historyTime, 581, 20) * BlocksPerStep));
}

void zqReactorStages::setEnvelope(float scale, float lowerBound, float sustain)
{
    m_envelope.scale = clamp01(scale) * 4.9f;
    m_envelope.lowerBound = clamp01(lowerBound * lowerBound) * 0.9f;
    m_envelope.sustain = clamp01(sustain) * 0.9f;
}

void zqReactorStages::setLags(float speed, float variability)
{
    const float shortest = wholeStep(speed, 25, 6);
    const float longest = wholeStep(variability, 121 - 2 * shortest, 2 * shortest);
    beatTracker.set(unsigned(shortest * BlocksPerStep), unsigned(longest * BlocksPerStep));
}

void zqReactorStages::track()
{
    beatTracker.add(signalOutput);
    trackerPhase = clamp01(beatTracker.bestphase());
}

/// A loud moment on the beat sends the spin across its range; the next one may go the other way.
void zqReactorStages::spin(float sensitivity, float precision, float speedup, float minSpeed)
{
    if (!m_spinRunning) {
        const float speed = beatTracker.bestbpm() * speedup;
        if (m_envelope.level <= sensitivity || beatTracker.bestphase() >= precision || speed < minSpeed)
            return;
        m_spinRunning = true;
        m_spinSpeed = speed;
        spinDirection = m_envelope.direction;
        spinPosition = spinDirection < 0 ? 1 : 0;
    }

    const float step = m_spinSpeed * spinDirection;
    spinPosition += step;
    spinPhase += step * 0.25f;
    spinPhase -= std::floor(spinPhase);
    if (spinPosition < 0 || spinPosition > 1) {
        m_spinRunning = false;
        spinPosition = 0;
    }
}

/// Turns at the tracked tempo and is pulled onto the tracked phase, at most by so many times its own step.
void zqReactorStages::walk(float phaseOffset, float maxCorrection)
{
    const float step = beatTracker.bestbpm();
    m_walkerPosition += step;

    const float target = phaseOffset + beatTracker.bestphase();
    float distance = target - std::floor(target) - m_walkerPosition;
    if (distance < -0.5f)
        distance += 1;
    else if (distance > 0.5f)
        distance -= 1;
    m_walkerPosition += std::clamp(distance, -maxCorrection * step, maxCorrection * step);

    if (m_walkerPosition > 1)
        m_walkerPosition -= std::floor(m_walkerPosition);
    walkerOutput = clamp01(m_walkerPosition);
}
