#include "zqVantrelBpmSelector.h"

#include "zqBlockHistory.h"
#include "zqMathStat.h"
#include "zqMaths.h"

#include <algorithm>

static constexpr float NoEstimate = 0.001f;
static constexpr float FallbackBpm = 38;

/// Largest deviations, in bpm, of an estimate that counts as steady.
static constexpr float SteadyBeat = 3;
static constexpr float SteadyPeaks = 15;
static constexpr float UsablePeaks = 30;

static bool isNear(float a, float b, float percent)
{
    return zqMaths::isValueNearFrom(a, b, percent);
}

void zqVantrelBpmSelector::process(float trackerBpm, float beatBpm, float peakBpm)
{
    m_trackerHistory.back() = trackerBpm;
    m_beatHistory.back() = beatBpm;
    m_peakHistory.back() = peakBpm;
    for (Window* history : {&m_trackerHistory, &m_beatHistory, &m_peakHistory})
        ageWindow(*history);

    if (isFilling())
        m_bestBpm = trackerBpm > 1 ? trackerBpm : beatBpm > 1 ? beatBpm : FallbackBpm;

    doStats();
    if (m_choice > 1)
        m_bestBpm = m_choice;
}

bool zqVantrelBpmSelector::isFilling() const
{
    const auto lacksOne = [](const Window& history) {
        return std::any_of(history.begin(), history.end(), [](float bpm) { return bpm < NoEstimate; });
    };
    return lacksOne(m_trackerHistory) || lacksOne(m_beatHistory);
}

zqVantrelBpmSelector::Estimate zqVantrelBpmSelector::measure(const Window& window)
{
    const int count = window.size();
    Estimate estimate;
    estimate.mean = zqMathStat::getFloatNotNullAverage(window.data(), count);
    estimate.deviation = zqMathStat::getFloatDeviation(window.data(), count, estimate.mean);
    estimate.min = zqMathStat::getMinFloatValue(window.data(), count);
    return estimate;
}

void zqVantrelBpmSelector::doStats()
{
    const Estimate tracker = measure(m_trackerHistory);
    const Estimate beat = measure(m_beatHistory);
    const Estimate peak = measure(m_peakHistory);

    if (isNear(tracker.mean, beat.mean, 5)) {
        const float middle = (tracker.mean + beat.mean) / 2;
        if (beat.deviation < SteadyBeat) {
            chooseTracker(middle);
            return;
        }
        const bool peaksAreFaster = beat.deviation >= 15 && peak.deviation < UsablePeaks && peak.min > 2 * tracker.mean;
        chooseBeat(peaksAreFaster ? peak.min / 2 : middle);
        correctOctave(tracker, beat, peak, true);
        return;
    }

    const bool peaksBackBeat = peak.deviation < SteadyPeaks && isNear(2 * peak.mean, beat.mean, 5)
        && isNear(2 * beat.mean / 3, tracker.mean, 5);
    if (peaksBackBeat) {
        chooseBeat(beat.mean);
        correctOctave(tracker, beat, peak, true);
        return;
    }

    const bool trackerSet = (tracker.mean > peak.min / 2 && isNear(m_trackerMemory, tracker.mean, 5))
        || (peak.deviation > 60 && isNear(peak.min, tracker.mean, 10));
    if (trackerSet)
        chooseTracker(tracker.mean);
    if (chooseAmongRivals(tracker, beat, peak, trackerSet))
        correctOctave(tracker, beat, peak, !trackerSet);
}

void zqVantrelBpmSelector::chooseTracker(float bpm)
{
    m_trackerMemory = m_choice = bpm;
}

void zqVantrelBpmSelector::chooseBeat(float bpm)
{
    m_beatMemory = m_choice = bpm;
}

bool zqVantrelBpmSelector::chooseAmongRivals(
    const Estimate& tracker, const Estimate& beat, const Estimate& peak, bool trackerSet)
{
    if (peak.deviation < SteadyPeaks && isNear(beat.mean, 2 * tracker.mean, 5) && peak.min > 1.5f * beat.mean) {
        chooseBeat(beat.mean);
        return true;
    }
    if (!trackerSet && beat.deviation < SteadyBeat && peak.deviation < 37.5f && isNear(beat.mean, peak.mean / 3, 10)
        && isNear(tracker.mean, peak.mean / 2, 10)) {
        chooseBeat(2 * tracker.mean);
        return true;
    }
    if (trackerSet)
        return true;
    if (isNear(m_trackerMemory, beat.mean, 5)) {
        chooseBeat(beat.mean);
        return true;
    }
    if (peak.deviation < UsablePeaks && isNear(m_beatMemory, peak.mean / 2, 5)) {
        m_choice = m_beatMemory;
        return true;
    }
    const bool beatFitsPeaks
        = isNear(beat.mean, peak.mean / 3, 5) || isNear(beat.mean, peak.mean / 2, 5) || isNear(beat.mean, peak.mean, 5);
    if (beat.deviation < 6 && beatFitsPeaks) {
        chooseBeat(beat.mean);
        return true;
    }
    if (beat.deviation >= SteadyBeat || peak.deviation >= UsablePeaks || !isNear(beat.mean, peak.mean / 3, 15))
        return false;
    if (!isNear(tracker.mean, peak.mean / 2, 10) && !isNear(tracker.mean, peak.mean / 4, 10))
        return false;
    chooseBeat(peak.min / 2);
    return true;
}

void zqVantrelBpmSelector::correctOctave(
    const Estimate& tracker, const Estimate& beat, const Estimate& peak, bool final)
{
    if (m_choice < 100 && peak.deviation < SteadyPeaks && isNear(m_choice, peak.mean / 2, 5)) {
        m_choice *= 2;
        m_beatMemory *= 2;
    }
    if (!final && isNear(m_beatMemory / 2, m_trackerMemory, 5) && isNear(beat.mean / 2, tracker.mean, 5)) {
        m_choice *= 2;
        m_trackerMemory *= 2;
    }
}
