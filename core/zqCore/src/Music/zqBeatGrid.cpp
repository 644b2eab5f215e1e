#include "zqBeatGrid.h"

#include "AudioBlock.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

static constexpr float BandRatio = 1.26f; ///< a third of an octave
static constexpr float Loudness = 3; ///< magnitudes far below its inverse hardly count
static constexpr float LoudestOnset = 8; ///< times the usual one
static constexpr int UsualBlocks = 200; ///< over which that one is measured
static constexpr int DeepBands = 8; ///< below 300 Hz
static constexpr float Unheard = 0.002f; ///< a rise that hardly counts
static constexpr float Together = 0.25f; ///< how much all bands count as one, besides each alike

/// How strong a sound usually is at each place, compared with the mean.
static constexpr float UsualAt[] = {2.5f, 1, 0.95f, 0.85f};
static constexpr float Trust = 0.8f; ///< in one block; neighbouring ones tell nearly the same
static constexpr float PlaceBlocks = 2; ///< that a sound takes to rise
static constexpr float RepeatTrust = 0.12f; ///< in one block, that a bar sounds like the one before
static constexpr float RepeatBlocks = 120; ///< over which that is measured

static constexpr float CommonCycle = 48; ///< blocks: 150 beats a minute
static constexpr float CommonTrust = 0.02f; ///< in each block; without it, half the tempo fits most music as well
/// From one cycle to the next the music may become this much slower or faster: chances of 0, 1 and 2 blocks.
static constexpr float Drift[] = {0.6f, 0.195f, 0.005f};
static constexpr float Doubt = 1.7e-7f; ///< each block, for each place: there may be new music
static constexpr float Certain = 0.25f; ///< the share of chances around a tempo that makes it known
static constexpr float Likely = 0.1f; ///< the share that replaces the tempo before a silence
static constexpr float SameTempo = 0.08f; ///< further from the last one, it is other music
/// Measured: cycles seem this much longer than they are, whatever the tempo.
static constexpr float HeardTooLong = 0.16f; ///< blocks

/// The beat and the place half a beat later are told apart by what was heard there for long.
static constexpr float LongBlocks = 2400;
static constexpr float LongTrust = 80; ///< against what the chances say now, -1 to 1
static constexpr float Sure = 0.8f; ///< enough to move the beat
static constexpr int RestBlocks = 480; ///< before it moves again
static constexpr int SoundBlocks = 6; ///< that count to a beat, from the one before it

zqBeatGrid::zqBeatGrid()
{
    m_edges[0] = 1;
    for (int band = 0; band < Bands; ++band)
        m_edges[band + 1] = std::max(m_edges[band] + 1, int(float(m_edges[band]) * BandRatio));

    constexpr Place AtQuarters[] = {OnBeat, Quarter, OffBeat, Quarter};
    for (int i = 0; i < Cycles; ++i) {
        Cycle& cycle = m_cycles[i];
        const int length = ShortestCycle + i;
        const float octaves = std::log2(float(length) / CommonCycle);
        cycle.commonness = std::exp(-0.5f * octaves * octaves);
        cycle.chances.resize(length);
        for (int k = 0; k < length; ++k) {
            const int quarter = 8 * k / length;
            const bool isBetween = float(k) - float(quarter * length) / 8 >= PlaceBlocks;
            cycle.places.push_back(isBetween ? Between : AtQuarters[quarter % 4]);
        }
    }
    beginAnew();
}

void zqBeatGrid::beginAnew()
{
    for (Cycle& cycle : m_cycles)
        std::fill(cycle.chances.begin(), cycle.chances.end(), cycle.commonness);
    shareOut();
    m_usualRises = {};
    m_rises = {};
    m_repeats = {};
    m_halves = {};
    m_contrast = 0;
    m_restsUntil = 0;
    m_heard = 0;
}

void zqBeatGrid::process(const zqSoundData* data)
{
    moveOn();
    if (data) {
        const float now = onset(*data);
        compareHalves();
        findRepeats();
        weigh(now);
        findTempo();
    } else if (m_heard > 0) {
        beginAnew();
    }

    ++m_sinceBeat;
    m_isBeat = m_untilBeat > 0 && --m_untilBeat == 0;
    if (m_isBeat) {
        ++m_beats;
        m_sinceBeat = 0;
    }
    if (m_untilBeat == 0 && float(m_sinceBeat) >= m_period / 2)
        predict();
}

/// How much louder the bands became. Most counts against what is usual in its band, so a loud hat can't outvote a drum.
float zqBeatGrid::onset(const zqSoundData& data)
{
    // The first block is no rise: the music may have played before anybody listened.
    const bool isFirst = m_heard++ == 0;
    std::copy_backward(m_rises.begin(), m_rises.end() - 1, m_rises.end());
    float sum = 0;
    float together = 0;
    float usualTogether = Bands * Unheard;
    for (int band = 0; band < Bands; ++band) {
        float magnitude = 0;
        for (int bin = m_edges[band]; bin < m_edges[band + 1]; ++bin)
            magnitude += data.binValue(bin);
        const float level = std::log(1 + Loudness * magnitude);
        const float rise = isFirst ? 0 : std::max(0.0f, level - m_levels[band]);
        float& usual = m_usualRises[band];
        // Deep sounds tell the beat best, but rise slowly: they count twice, and the others wait a block for them.
        const bool isDeep = band < DeepBands;
        const float counted = isDeep ? rise : m_rises[1][band] + usual;
        sum += (isDeep ? 2 : 1) * counted / (usual + Unheard);
        together += counted;
        usualTogether += usual;
        m_levels[band] = level;
        usual += (rise - usual) / float(std::min(m_heard, UsualBlocks));
        m_rises[0][band] = rise - usual;
    }
    const float alike = sum / (Bands + DeepBands);
    return std::min(LoudestOnset, alike + Together * (together / usualTogether - alike));
}

/// Finds how much more was heard on the beats than half a beat after them, over long, in all bands alike.
/// The louder of two beats counts: kick and snare take turns, while all that falls between them is alike.
void zqBeatGrid::compareHalves()
{
    constexpr float Little = 150; ///< strength that tells nothing yet
    const bool isLater = float(m_sinceBeat) >= m_period / 2;
    const bool isSound = float(m_sinceBeat) - (isLater ? m_period / 2 : 0) < SoundBlocks;
    float sum = 0;
    for (int band = 0; band < Bands; ++band) {
        for (auto& half : m_halves)
            half[band] *= 1 - 1 / LongBlocks;
        if (isSound) // the place is that of the last block, and sounds begin a block before the beat
            m_halves[2 * (m_beats % 2) + isLater][band] += 1 + m_rises[2][band] / (m_usualRises[band] + Unheard);
        const float on = std::max(m_halves[0][band], m_halves[2][band]);
        const float off = std::max(m_halves[1][band], m_halves[3][band]);
        sum += (band < DeepBands ? 2 : 1) * (on - off) / (on + off + Little);
    }
    m_contrast = sum / (Bands + DeepBands);
}

/// Compares the newest two blocks with those a bar ago, for every length of a bar; and with themselves, at 0.
void zqBeatGrid::findRepeats()
{
    std::array<float, Bands> newest;
    for (int band = 0; band < Bands; ++band)
        newest[band] = m_rises[0][band] + m_rises[1][band];
    for (int blocks = 0; blocks <= LongestBar + 1; ++blocks) {
        const auto& then = blocks > 0 ? m_rises[blocks] : newest;
        const float likeness = std::inner_product(newest.begin(), newest.end(), then.begin(), 0.0f);
        m_repeats[blocks] += (likeness - m_repeats[blocks]) / RepeatBlocks;
    }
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

/// Makes the places likelier at which a sound as strong as this one is usual, and the tempos whose bars repeat.
void zqBeatGrid::weigh(float onset)
{
    std::array<float, Places> factors;
    for (int place = 0; place < Places; ++place)
        factors[place] = std::exp(-Trust * (std::log(UsualAt[place]) + onset / UsualAt[place]));

    const auto repeat = [this](size_t blocks) {
        const float* bar = &m_repeats[blocks];
        return m_repeats[0] > 0 ? std::max({bar[-1], bar[0], bar[1]}) / m_repeats[0] : 0;
    };
    for (Cycle& cycle : m_cycles) {
        const size_t length = cycle.chances.size();
        const float likeness = std::max(repeat(2 * length), repeat(3 * length / 2)); // of bars of four and three beats
        const float factor = std::exp(RepeatTrust * likeness + CommonTrust * cycle.commonness);
        const float doubt = Doubt * cycle.commonness;
        for (size_t k = 0; k < length; ++k)
            cycle.chances[k] = (cycle.chances[k] + doubt) * factor * factors[cycle.places[k]];
    }
    shareOut();
}

/// Makes the sum of all chances 1.
void zqBeatGrid::shareOut()
{
    float sum = 0;
    for (const Cycle& cycle : m_cycles)
        sum = std::accumulate(cycle.chances.begin(), cycle.chances.end(), sum);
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
    if (m_bpm > 0 && best < Likely)
        return;
    const float period = (length - HeardTooLong) / 2;
    if (std::abs(period / m_period - 1) > SameTempo) {
        m_halves = {};
        m_restsUntil = 0;
    }
    m_period = period;
    if (m_bpm > 0 || best > Certain)
        m_bpm = AudioBlock::BlocksPerMinute / m_period;
}

/// The next beat falls where most chances meet, near one period after the last.
void zqBeatGrid::predict()
{
    // Where long listening has told the beat from the place half a beat later, chances there stand for this beat, too.
    constexpr float ClearContrast = 0.05f;
    const float offShare = std::clamp(m_contrast / ClearContrast, 0.0f, 1.0f);
    std::array<float, LongestCycle + 2> meeting{}; ///< by blocks from now
    float agreement = 0; ///< of the chances with the last beat: -1 if it was half a beat off
    for (const Cycle& cycle : m_cycles) {
        const auto length = float(cycle.chances.size());
        for (size_t k = 0; k < cycle.chances.size(); ++k) {
            const float chance = cycle.chances[k];
            const auto place = float(k + 1); // it was heard a block late
            agreement += chance * std::cos(4 * float(M_PI) * (place - float(m_sinceBeat)) / length);
            for (int half = int(4 * place / length) + 1; half <= 8; ++half)
                meeting[std::min(int(float(half) * length / 4 - place + 0.5f), LongestCycle)]
                    += half % 2 ? offShare * chance : chance;
        }
    }
    moveByHalf(agreement);

    float best = -1;
    const int last = std::min(int(1.1f * m_period), LongestCycle / 2);
    for (int blocks = 1; blocks <= last; ++blocks) {
        constexpr float Width = 0.2f; ///< of a period; wider, the beat jumps to and fro between on and off
        const float distance = (float(m_sinceBeat + blocks) / m_period - 1) / Width;
        const float value
            = (meeting[blocks - 1] + 2 * meeting[blocks] + meeting[blocks + 1]) * std::exp(-0.5f * distance * distance);
        if (value > best) {
            best = value;
            m_untilBeat = blocks;
        }
    }
}

/// Moves the last beat by half when the chances say so, and all that was heard for long agrees.
void zqBeatGrid::moveByHalf(float agreement)
{
    if (agreement >= 0 || agreement + LongTrust * m_contrast >= -Sure || m_heard < m_restsUntil)
        return;
    m_sinceBeat -= int(m_period / 2);
    std::rotate(m_halves.begin(), m_halves.begin() + 1, m_halves.end());
    m_restsUntil = m_heard + RestBlocks;
}
