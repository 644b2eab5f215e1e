#include "zqBeatGrid.h"

#include "AudioBlock.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>

static constexpr float BandRatio = 1.26f; ///< a third of an octave
static constexpr int LastBin = 630;
static constexpr float Loudness = 10; ///< magnitudes far below its inverse hardly count
static constexpr float LoudestOnset = 8; ///< times the usual one
static constexpr int UsualBlocks = 200; ///< over which that one is measured

/// How strong a sound usually is at each place, compared with the mean.
static constexpr float UsualAt[] = {2.5f, 1, 0.9f};
static constexpr float Trust = 0.6f; ///< in one block; neighbouring ones tell nearly the same

static constexpr float CommonCycle = 60; ///< blocks: 120 beats a minute
static constexpr float CommonWidth = 0.7f; ///< octaves
/// From one cycle to the next the music may become this much slower or faster: chances of 0, 1, 2 and 3 blocks.
static constexpr float Drift[] = {0.83f, 0.08f, 0.005f, 0.0004f};
static constexpr float Doubt = 5e-7f; ///< each block, for each place: there may be new music
static constexpr float Certain = 0.25f; ///< the share of chances around a tempo that makes it known

zqBeatGrid::zqBeatGrid()
{
    for (int edge = 1; edge < LastBin; edge = std::max(edge + 1, int(float(edge) * BandRatio)))
        m_edges.push_back(edge);
    m_levels.resize(m_edges.size());

    for (int i = 0; i < Cycles; ++i) {
        Cycle& cycle = m_cycles[i];
        const int length = ShortestCycle + i;
        const float octaves = std::log2(float(length) / CommonCycle) / CommonWidth;
        cycle.commonness = std::exp(-0.5f * octaves * octaves);
        cycle.chances.assign(length, cycle.commonness);
        for (int k = 0; k < length; ++k) {
            const int sixteenth = 32 * k / length % 16;
            cycle.places.push_back(sixteenth == 0 ? OnBeat : sixteenth % 4 == 0 ? Quarter : Between);
        }
    }
}

void zqBeatGrid::process(const zqSoundData* data)
{
    moveOn();
    if (data) {
        weigh(onset(*data));
        findTempo();
    }

    ++m_sinceBeat;
    m_isBeat = m_isPredicted && --m_untilBeat <= 0;
    if (m_isBeat) {
        ++m_beats;
        m_sinceBeat = 0;
        m_isPredicted = false;
    }
    if (!m_isPredicted && float(m_sinceBeat) >= m_period / 2)
        predict();
}

float zqBeatGrid::phase() const
{
    return std::min(0.999f, float(m_sinceBeat) / m_period);
}

/// How much louder the bands became, compared with what is usual.
float zqBeatGrid::onset(const zqSoundData& data)
{
    float rise = 0;
    for (size_t band = 0; band + 1 < m_edges.size(); ++band) {
        float sum = 0;
        for (int bin = m_edges[band]; bin < m_edges[band + 1]; ++bin)
            sum += data.binValue(bin);
        const float level = std::log(1 + Loudness * sum);
        rise += std::max(0.0f, level - m_levels[band]);
        m_levels[band] = level;
    }
    // The first block is no rise: the music may have played before anybody listened.
    if (m_heard++ == 0)
        return 0;
    m_usualOnset += (rise - m_usualOnset) / float(std::min(m_heard, UsualBlocks));
    return m_usualOnset > 0 ? std::min(LoudestOnset, rise / m_usualOnset) : 0;
}

/// Every cycle moves on by a block; those that end begin anew, some of them a little shorter or longer.
void zqBeatGrid::moveOn()
{
    constexpr int Reach = int(std::size(Drift)) - 1;
    std::array<float, Cycles + 2 * Reach> ended{};
    for (int i = 0; i < Cycles; ++i) {
        std::vector<float>& chances = m_cycles[i].chances;
        ended[i + Reach] = chances.back();
        std::copy_backward(chances.begin(), chances.end() - 1, chances.end());
    }
    for (int i = 0; i < Cycles; ++i) {
        const float* same = &ended[i + Reach];
        float begun = Drift[0] * same[0];
        for (int blocks = 1; blocks <= Reach; ++blocks)
            begun += Drift[blocks] * (same[blocks] + same[-blocks]);
        m_cycles[i].chances[0] = begun;
    }
}

/// Makes the places likelier at which a sound as strong as this one is usual.
void zqBeatGrid::weigh(float onset)
{
    std::array<float, Places> factors;
    for (int place = 0; place < Places; ++place)
        factors[place] = std::exp(-Trust * (std::log(UsualAt[place]) + onset / UsualAt[place]));

    float sum = 0;
    for (Cycle& cycle : m_cycles) {
        const float doubt = Doubt * cycle.commonness;
        for (size_t k = 0; k < cycle.chances.size(); ++k)
            sum += cycle.chances[k] = (cycle.chances[k] + doubt) * factors[cycle.places[k]];
    }
    for (Cycle& cycle : m_cycles)
        for (float& chance : cycle.chances)
            chance /= sum;
}

void zqBeatGrid::findTempo()
{
    constexpr int Around = 2; ///< cycles of nearly the same length
    std::array<float, Cycles + 2 * Around> shares{};
    for (int i = 0; i < Cycles; ++i)
        for (const float chance : m_cycles[i].chances)
            shares[i + Around] += chance;

    float best = 0;
    float length = 0;
    for (int i = 0; i < Cycles; ++i) {
        float share = 0;
        float lengths = 0;
        for (int j = i; j <= i + 2 * Around; ++j) {
            share += shares[j];
            lengths += shares[j] * float(ShortestCycle + j - Around);
        }
        if (share > best) {
            best = share;
            length = lengths / share;
        }
    }
    m_period = length / 2;
    if (m_bpm > 0 || best > Certain)
        m_bpm = AudioBlock::BlocksPerMinute / m_period;
}

/// The next beat falls where most chances meet, near one period after the last.
void zqBeatGrid::predict()
{
    std::array<float, LongestCycle + 2> meeting{}; ///< by blocks from now
    for (const Cycle& cycle : m_cycles) {
        const int length = int(cycle.chances.size());
        for (int k = 0; k < length; ++k) {
            const int halfBlocks = length - 2 * k; // to the middle of the cycle, where its second beat falls
            for (int beat = halfBlocks > 0 ? halfBlocks : halfBlocks + length; beat <= LongestCycle; beat += length) {
                meeting[beat / 2] += cycle.chances[k] / 2;
                meeting[(beat + 1) / 2] += cycle.chances[k] / 2;
            }
        }
    }

    float best = -1;
    const int last = int(1.1f * m_period);
    for (int blocks = 1; blocks <= last; ++blocks) {
        constexpr float Width = 0.6f; ///< of a period
        const float distance = (float(m_sinceBeat + blocks) / m_period - 1) / Width;
        const float value
            = (meeting[blocks - 1] + 2 * meeting[blocks] + meeting[blocks + 1]) * std::exp(-0.5f * distance * distance);
        if (value > best) {
            best = value;
            m_untilBeat = blocks;
        }
    }
    m_isPredicted = true;
}
