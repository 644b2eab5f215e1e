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
static constexpr float EarlyTrust = 0.4f; ///< more, at first: a song's beat is wanted within seconds
static constexpr float EarlyBlocks = 300; ///< in which that fades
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

/// What tells the beat from the place half a beat later. The weights were fitted to 160 pieces whose beats are known;
/// the bands between the deep and the high ones tell nothing by their loudness.
static constexpr int HighBands = 16; ///< the first of those above 1.2 kHz
static constexpr int FirstToneBand = 4; ///< 150 Hz
static constexpr int LastToneBand = 17; ///< 1.9 kHz
static constexpr float DeepTrust = 5.9f;
static constexpr float HighTrust = 4.6f;
static constexpr float ToneTrust = 7;
static constexpr int SoundBlocks = 6; ///< that count to a beat
static constexpr float LongBeats = 40; ///< whose mean counts
static constexpr float Clear = 0.65f; ///< log odds from which there is no doubt left
static constexpr float Sure = 0.8f; ///< enough to move the beat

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
    m_certainty = 0;
    m_compared = 0;
    m_heard = 0;
}

void zqBeatGrid::process(const zqSoundData* data)
{
    moveOn();
    if (data) {
        if (m_heard == 0) // most music begins on a beat
            m_sinceBeat = m_untilBeat = 0;
        const float now = onset(*data);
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
    std::copy_backward(m_levels.begin(), m_levels.end() - 1, m_levels.end());
    float sum = 0;
    float together = 0;
    float usualTogether = Bands * Unheard;
    for (int band = 0; band < Bands; ++band) {
        float magnitude = 0;
        for (int bin = m_edges[band]; bin < m_edges[band + 1]; ++bin)
            magnitude += data.binValue(bin);
        const float level = std::log(1 + Loudness * magnitude);
        const float rise = isFirst ? 0 : std::max(0.0f, level - m_levels[1][band]);
        float& usual = m_usualRises[band];
        // Deep sounds tell the beat best, but rise slowly: they count twice, and the others wait a block for them.
        const bool isDeep = band < DeepBands;
        const float counted = isDeep ? rise : m_rises[1][band] + usual;
        sum += (isDeep ? 2 : 1) * counted / (usual + Unheard);
        together += counted;
        usualTogether += usual;
        m_levels[0][band] = level;
        usual += (rise - usual) / float(std::min(m_heard, UsualBlocks));
        m_rises[0][band] = rise - usual;
    }
    const float alike = sum / (Bands + DeepBands);
    return std::min(LoudestOnset, alike + Together * (together / usualTogether - alike));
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
    const float trust = Trust + EarlyTrust * std::exp(-float(m_heard) / EarlyBlocks);
    std::array<float, Places> factors;
    for (int place = 0; place < Places; ++place)
        factors[place] = std::exp(-trust * (std::log(UsualAt[place]) + onset / UsualAt[place]));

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
        m_certainty = 0;
        m_compared = 0;
    }
    m_period = period;
    if (m_bpm > 0 || best > Certain)
        m_bpm = AudioBlock::BlocksPerMinute / m_period;
}

/// The next beat falls where most chances meet, near one period after the last.
void zqBeatGrid::predict()
{
    // Where listening has told the beat from the place half a beat later, chances there stand for this beat, too.
    const float offShare = std::clamp(m_certainty / Clear, 0.0f, 1.0f);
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

/// Finds how likely the beats of the last seconds were the beat, and not half a beat off it. Drums are louder on the
/// beat, deep and high ones; and tones change there, while they sound on over its middle.
void zqBeatGrid::compareHalves()
{
    constexpr float Little = 0.05f; ///< that tells nothing
    const auto contrast = [](float on, float off) {
        return (on - off) / (on + off + Little);
    };

    const int heard = std::min(m_heard, Remembered) - 2;
    const int halves = int(2 * float(heard - m_sinceBeat) / m_period);
    if (halves < 4)
        return;
    // Means at the last beat, half a beat before it, at the beat before...: kick and snare take turns.
    std::array<std::array<float, Bands>, 4> rises{};
    std::array<float, 2> changes{};
    for (int half = 0; half < halves; ++half) {
        const float place = float(m_sinceBeat) + float(half) * m_period / 2;
        const int pairs = (halves + 1 - half % 2) / 2;
        const int fours = (halves + 3 - half % 4) / 4;
        changes[half % 2] += changeAt(place) / float(pairs);
        const auto first = int(std::lround(place));
        for (int i = first; i > first - SoundBlocks; --i)
            for (int band = 0; band < Bands; ++band)
                rises[half % 4][band] += std::max(0.0f, m_levels[i][band] - m_levels[i + 1][band]) / float(fours);
    }

    float deep = 0;
    float high = 0;
    for (int band = 0; band < Bands; ++band) {
        const float on = std::max(rises[0][band], rises[2][band]);
        const float off = std::max(rises[1][band], rises[3][band]);
        if (band < DeepBands)
            deep += contrast(on, off) / DeepBands;
        else if (band >= HighBands)
            high += contrast(on, off) / (Bands - HighBands);
    }
    const float certainty = DeepTrust * deep + HighTrust * high + ToneTrust * contrast(changes[0], changes[1]);
    m_certainty += (certainty - m_certainty) / std::min(float(++m_compared), LongBeats);
}

/// How much the tones of the half beat from a place on differ from those of the half beat before it.
float zqBeatGrid::changeAt(float place) const
{
    const auto end = int(std::lround(place - m_period / 2));
    const auto middle = int(std::lround(place));
    const auto begin = int(std::lround(place + m_period / 2));
    float sum = 0;
    for (int band = FirstToneBand; band <= LastToneBand; ++band) {
        float after = 0;
        for (int i = end; i < middle; ++i)
            after += m_levels[i][band];
        float before = 0;
        for (int i = middle; i < begin; ++i)
            before += m_levels[i][band];
        sum += std::abs(after / float(middle - end) - before / float(begin - middle));
    }
    return sum;
}

/// Moves the last beat by half when the chances say so, and what was heard at the last beats agrees.
void zqBeatGrid::moveByHalf(float agreement)
{
    compareHalves();
    if (agreement >= 0 || agreement + m_certainty >= -Sure)
        return;
    m_sinceBeat -= int(m_period / 2);
    m_certainty = -m_certainty;
}
