#include "zqVantrelBeat.h"

#include "AudioBlock.h"
#include "zqEnergyRise.h"
#include "zqMathStat.h"
#include "zqRandomGenerator.h"

#include <QDebug>

#include <algorithm>
#include <cmath>

static constexpr int Newest = zqVantrelBeat::WindowBlocks - 1;

static constexpr float BeatRise = 0.6f; ///< standard deviations by which a real-time beat stands out
static constexpr float StrongBeatRise = 1.5f;
static constexpr int BeatCooldown = 17; ///< blocks

static constexpr int StretchBlocks = 36; ///< the loudest block is sought once in each such stretch
static constexpr float LoudBlock = 0.3f;

static constexpr int ShortestGap = 18;
static constexpr int ShortestCountedGap = 19;
static constexpr int ShortestChain = 10;

static constexpr float SlowestBpm = 40;
static constexpr float FastestBpm = 220;
static constexpr float TableSpread = 3.5f; ///< bpm; a table that disagrees more is thrown away
static constexpr float AgreedSpread = 1;

using Window = zqVantrelBeat::Window;

static float meanOf(const Window& window)
{
    return zqMathStat::getFloatAverage(window.data(), window.size());
}
static float maxOf(const Window& window)
{
    return zqMathStat::getMaxFloatValue(window.data(), window.size());
}
static int countBeats(const Window& window)
{
    return zqMathStat::countNotNullValues(window.data(), window.size());
}

static void normalise(Window& window)
{
    zqMathStat::normalizeBuffer(window.data(), window.size(), maxOf(window));
}

static bool isCountedGap(int gap)
{
    return gap >= ShortestCountedGap && gap < zqVantrelBeat::DistanceCount;
}
static bool isGap(int gap)
{
    return gap >= ShortestGap && gap < zqVantrelBeat::DistanceCount;
}
static bool isPlausible(float bpm)
{
    return bpm > SlowestBpm && bpm < FastestBpm;
}

// The steps that shape the energy into a beat probability

/// Raises a loud value by how long it was awaited; quiet ones go.
static void whiteBonus(Window& values)
{
    const float mean = meanOf(values);
    float bonus = 1;
    for (float& value : values) {
        if (value >= mean && value != 0) {
            value *= bonus;
            bonus = 1;
        } else {
            value = 0;
            bonus += 0.1f;
        }
    }
}

static void limiter(Window& values, float limit)
{
    for (float& value : values)
        value = std::min(value, limit);
}

static void scaleBuffer(Window& values)
{
    const float min = zqMathStat::getMinFloatValue(values.data(), values.size());
    const float range = maxOf(values) - min;
    if (range <= 0)
        return;
    for (float& value : values)
        value = (value - min) / range;
}

/// Halves what lies beside a louder block, so that slopes don't count as beats.
static void killFades(Window& values)
{
    float left = values[0];
    for (float& value : values) {
        const float before = value;
        if (before < left)
            value /= 2;
        left = before;
    }
    for (int i = Newest - 1; i >= 0; --i)
        if (values[i] < values[i + 1])
            values[i] /= 2;
}

static void killUnder(Window& values, float limit)
{
    for (float& value : values)
        if (value < limit)
            value = 0;
}

/// Clears the blocks behind each new maximum.
template <typename Iterator> static void clearBehindPeaks(Iterator begin, Iterator end, float mean)
{
    float reference = mean;
    int hold = 0;
    for (Iterator value = begin; value != end; ++value) {
        if (*value > reference) {
            reference = *value;
            hold = ShortestGap;
        } else if (hold > 0) {
            *value = 0;
            if (--hold == 0)
                reference = mean;
        }
    }
}

static void strongKillFades(Window& values)
{
    const float mean = meanOf(values);
    clearBehindPeaks(values.begin(), values.end(), mean);
    clearBehindPeaks(values.rbegin(), values.rend(), mean);
}

float zqVantrelBeat::process(const zqSoundData* soundData)
{
    if (!soundData) {
        qDebug() << "zqVantrelBeat no pSoundData";
        return 0;
    }

    m_virtualBeats.back() = 0;
    m_maxBeats.back() = 0;
    m_energy.back() = weightedEnergy(*soundData, {{61, 3}, {100, 5}, {300, 3}});

    const bool warm = m_warmUp.step(WindowBlocks);
    if (warm)
        analyseRealTime();
    realTimePeak = m_realTimeBeats.back();

    for (Window* window : {&m_energy, &m_virtualBeats, &m_realTimeBeats, &m_maxBeats})
        ageWindow(*window);

    if (warm) {
        analyse();
        makeStatBpm();
        cleanBpms();
        buildFirstVirtual();
    }

    // A show that has just begun moves now and then, although no beat is known yet.
    const bool isGuess = !warm && m_warmUp.blocks % 30 == 0;
    output = isGuess ? zqRandomGenerator::instance()->generate(0, 49) == 0 : m_virtualBeats.back();
    return output;
}

void zqVantrelBeat::analyseRealTime()
{
    buildPeakRealTime();
    rateBeats(m_realTimeBeats);
}

void zqVantrelBeat::buildPeakRealTime()
{
    const zqEnergyRise rise = measureRise(m_energy.data(), WindowBlocks);
    const bool isBeat = m_cooldown == 0 && rise.standsOutBy(BeatRise);
    m_realTimeBeats.back() = isBeat;
    if (isBeat) {
        m_cooldown = 1;
        if (rise.standsOutBy(StrongBeatRise))
            m_virtualBeats.back() += 1;
    }
    if (m_cooldown > 0 && ++m_cooldown > BeatCooldown)
        m_cooldown = 0;
}

void zqVantrelBeat::analyse()
{
    buildPeakProba();
    rateBeats(m_probaBeats);
    rateBeats(m_maxBeats);
}

void zqVantrelBeat::buildPeakProba()
{
    m_energyNorm = m_energy;
    normalise(m_energyNorm);
    buildPeakStage2();

    const float mean = meanOf(m_energyNorm);
    const float deviation = zqMathStat::getFloatDeviation(m_energyNorm.data(), WindowBlocks, mean);
    m_probaBeats = m_energyNorm;
    whiteBonus(m_probaBeats);
    limiter(m_probaBeats, 3 * mean);
    scaleBuffer(m_probaBeats);
    killFades(m_probaBeats);
    killUnder(m_probaBeats, deviation);
    strongKillFades(m_probaBeats);
    normalise(m_probaBeats);

    for (int i = 0; i < WindowBlocks; ++i)
        if (m_probaBeats[i] == 0)
            m_probaBeats[i] = m_realTimeBeats[i];
}

void zqVantrelBeat::buildPeakStage2()
{
    if (m_stage2Counter > 0) {
        m_maxBeats.back() = 0;
        m_stage2Counter = (m_stage2Counter + 1) % StretchBlocks;
        return;
    }
    m_stage2Counter = 1;

    const int begin = WindowBlocks - StretchBlocks;
    const int loudest = begin + zqMathStat::getKeyForMaxFloatValue(m_energyNorm.data() + begin, StretchBlocks);
    if (m_energyNorm[loudest] <= LoudBlock)
        return;
    m_maxBeats[loudest] = 1;
    m_virtualBeats[loudest] += 2;
}

void zqVantrelBeat::rateBeats(const Window& beats)
{
    Peaks peaks;
    buildPeakVect(peaks, beats);
    if (peaks.count == 0)
        return;
    Distances distances;
    buildDiffs(peaks, distances);
    computeMaxIncrements(peaks, distances);
    computeBestBpm(peaks, distances);
    addBestDiff(distances);
}

void zqVantrelBeat::buildPeakVect(Peaks& peaks, const Window& values)
{
    peaks.count = 0;
    int previous = 0;
    for (int i = 0; i < WindowBlocks; ++i) {
        if (values[i] == 0)
            continue;
        const int gap = peaks.count == 0 ? 0 : i - previous;
        peaks.list[peaks.count++] = {i, gap};
        previous = i;
    }
}

void zqVantrelBeat::buildDiffs(const Peaks& peaks, Distances& distances)
{
    for (int i = 0; i < peaks.count; ++i) {
        const VantrelBeatPeakStruct& beat = peaks.list[i];
        if (!isCountedGap(beat.gap))
            continue;
        ++distances[beat.gap].count;
        for (int k = i + 1; k < peaks.count; ++k) {
            const int distance = peaks.list[k].index - beat.index;
            if (isCountedGap(distance))
                ++distances[distance].count;
        }
    }
}

void zqVantrelBeat::computeMaxIncrements(const Peaks& peaks, Distances& distances)
{
    const auto credit = [&distances](int distance, int increments) {
        if (distance < DistanceCount)
            distances[distance].increments += increments;
    };
    for (int i = 3; i < peaks.count; ++i) {
        const int a = peaks.list[i].gap;
        const int b = peaks.list[i - 1].gap;
        const int c = peaks.list[i - 2].gap;
        const int ab = getMultiplier(a, b);
        const int bc = getMultiplier(b, c);
        const int ac = getMultiplier(a, c);
        const int lastFitsPair = getMultiplier(a, b + c);
        const int pairFitsFirst = getMultiplier(a + b, c);

        credit(a, ab + ac + lastFitsPair);
        credit(b, ab + bc);
        credit(c, pairFitsFirst + 2 * bc);
        credit(a + b, pairFitsFirst);
        credit(b + c, lastFitsPair);
    }
}

void zqVantrelBeat::computeBestBpm(const Peaks& peaks, Distances& distances)
{
    int chainSum = 0;
    int chainWeight = 0;
    for (int i = 2; i < peaks.count; ++i) {
        const int gap = peaks.list[i].gap;
        const int previousGap = peaks.list[i - 1].gap;
        if (!isGap(gap) || !isGap(previousGap))
            continue;
        const int ratio = getMultiplier(gap, previousGap);
        if (ratio == 0) {
            chainSum = chainWeight = 0;
            continue;
        }
        chainSum += gap + previousGap;
        chainWeight += ratio + 1;
        VantrelBeatDiffStruct& distance = distances[gap];
        if (chainWeight > distance.chainWeight && chainSum > distance.chainSum) {
            distance.chainWeight = chainWeight;
            distance.chainSum = chainSum;
            distance.bpm = AudioBlock::BlocksPerMinute / (static_cast<float>(chainSum) / chainWeight);
        }
    }
}

void zqVantrelBeat::addBestDiff(const Distances& distances)
{
    int best = ShortestGap;
    int bestRate = 0;
    for (int i = ShortestGap; i < DistanceCount; ++i) {
        const int rate = distances[i].count * distances[i].increments;
        if (distances[i].chainSum >= ShortestChain && rate >= bestRate) {
            best = i;
            bestRate = rate;
        }
    }
    if (isPlausible(distances[best].bpm))
        addNewBpm(distances[best].bpm, distances[best].increments);
}

void zqVantrelBeat::addNewBpm(float bpm, int score)
{
    const auto known = std::find_if(m_bpmStats.begin(), m_bpmStats.end(),
        [bpm](const VantrelBeatBpmStruct& candidate) { return candidate.bpm == bpm; });
    if (known == m_bpmStats.end()) {
        *std::min_element(m_bpmStats.begin(), m_bpmStats.end(), hasLowerScore) = {bpm, 1, score};
        return;
    }
    known->score += score;
    ++known->hits;
}

bool zqVantrelBeat::hasLowerScore(const VantrelBeatBpmStruct& a, const VantrelBeatBpmStruct& b)
{
    return a.score < b.score;
}

VantrelBeatBpmStruct& zqVantrelBeat::bestCandidate()
{
    return *std::max_element(m_bpmStats.begin(), m_bpmStats.end(), hasLowerScore);
}

float zqVantrelBeat::tableSpread() const
{
    float hits = 0;
    float sum = 0;
    for (const VantrelBeatBpmStruct& candidate : m_bpmStats) {
        if (candidate.bpm > 0) {
            hits += candidate.hits;
            sum += candidate.hits * candidate.bpm;
        }
    }
    const float mean = hits >= 1 ? sum / hits : 0;

    float variance = 0;
    for (const VantrelBeatBpmStruct& candidate : m_bpmStats)
        if (candidate.bpm > 0)
            variance += candidate.hits * (candidate.bpm - mean) * (candidate.bpm - mean);
    return std::sqrt(hits > 0 ? variance / hits : variance);
}

void zqVantrelBeat::makeStatBpm()
{
    const float spread = tableSpread();
    for (VantrelBeatBpmStruct& candidate : m_bpmStats) {
        if (candidate.bpm > 160)
            candidate.bpm /= 2;
        else if (candidate.bpm < 50)
            candidate.bpm *= 2;
    }
    if (spread > TableSpread) {
        m_bpmStats.fill({});
        return;
    }

    VantrelBeatBpmStruct& best = bestCandidate();
    if (spread >= AgreedSpread || !isPlausible(best.bpm))
        return;
    if (best.bpm == bpm)
        best.hits += 10;
    bpm = best.bpm;
}

void zqVantrelBeat::cleanBpms()
{
    for (int i = 0; i < CandidateCount; ++i)
        for (int j = 0; j < CandidateCount; ++j)
            if (i != j)
                mergeRelated(m_bpmStats[i], m_bpmStats[j]);
}

void zqVantrelBeat::mergeRelated(VantrelBeatBpmStruct& a, VantrelBeatBpmStruct& b)
{
    const int bpmA = std::lround(a.bpm);
    const int bpmB = std::lround(b.bpm);
    if (bpmA == 0 || bpmB == 0)
        return;

    const auto merge = [](VantrelBeatBpmStruct& source, VantrelBeatBpmStruct& target) {
        target.score += source.score;
        source.bpm = 0;
        source.score = 0;
    };
    if (getMultiplier(bpmA, bpmB) >= 2 && (a.hits > 10 || b.hits > 10))
        a.score <= b.score ? merge(a, b) : merge(b, a);
    else if (std::max(bpmA, bpmB) >= 151 && getMultiplierFloat(bpmA, bpmB) == 1.5f)
        bpmA >= bpmB ? merge(a, b) : merge(b, a);
}

int zqVantrelBeat::getMultiplier(int a, int b)
{
    const int larger = std::max(a, b);
    const int smaller = std::min(a, b);
    if (smaller <= 0)
        return 0;
    const int ratio = std::lround(static_cast<float>(larger) / smaller);
    return std::abs(larger - ratio * smaller) <= 4 * ratio ? ratio : 0;
}

float zqVantrelBeat::getMultiplierFloat(int a, int b)
{
    const int smaller = std::min(a, b);
    const int percent = smaller > 0 ? std::max(a, b) * 100 / smaller : 0;
    return percent > 0 && std::abs(percent - 150) > 8 ? 1.5f : 0;
}

void zqVantrelBeat::buildFirstVirtual()
{
    if (countBeats(m_virtualBeats) == 0 || bpm < 10 || bpm > FastestBpm)
        return;

    const int strongest = zqMathStat::getKeyForMaxFloatValue(m_virtualBeats.data(), WindowBlocks);
    const int period = std::lround(AudioBlock::BlocksPerMinute / bpm);
    std::fill_n(m_virtualBeats.begin(), strongest, 0.0f);
    for (int i = strongest + 1; i < WindowBlocks; ++i)
        m_virtualBeats[i] = (i - strongest) % period == 0;

    const int beats = countBeats(m_virtualBeats);
    if (beats == 0)
        return;
    float energy = 0;
    for (int i = 0; i < WindowBlocks; ++i)
        energy += m_virtualBeats[i] * m_energyNorm[i];
    energy /= beats;

    VantrelBeatBpmStruct& best = bestCandidate();
    best.hits = static_cast<int>(best.hits * std::floor(0.2f * energy + 0.8f));
    if (energy < 0.001f)
        m_bpmStats.fill({});
}
