#include "zqBeatGrid.h"

#include "AudioBlock.h"
#include "zqSoundData.h"

#include <algorithm>
#include <cmath>
#include <numeric>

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
/// Measured: cycles seem this much longer than they are, whatever the tempo.
static constexpr float HeardTooLong = 0.16f; ///< blocks

/// How much it counts what `zqBeatSense` says, once a beat; neighbouring beats tell nearly the same.
static constexpr float SenseTrust = 0.6f;
static constexpr float MostSense = 7; ///< log odds
static constexpr float SameLength = 0.06f; ///< cycles that differ less are of one tempo
static constexpr float HalfOff = -0.5f; ///< agreement at which the beat moves by half

zqBeatGrid::zqBeatGrid()
{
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
    m_levels[0] = zqBeatSense::levels(data);
    float sum = 0;
    float together = 0;
    float usualTogether = Bands * Unheard;
    for (int band = 0; band < Bands; ++band) {
        const float rise = isFirst ? 0 : std::max(0.0f, m_levels[0][band] - m_levels[1][band]);
        float& usual = m_usualRises[band];
        // Deep sounds tell the beat best, but rise slowly: they count twice, and the others wait a block for them.
        const bool isDeep = band < DeepBands;
        const float counted = isDeep ? rise : m_rises[1][band] + usual;
        sum += (isDeep ? 2 : 1) * counted / (usual + Unheard);
        together += counted;
        usualTogether += usual;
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
    m_period = (length - HeardTooLong) / 2;
    if (m_bpm > 0 || best > Certain)
        m_bpm = AudioBlock::BlocksPerMinute / m_period;
}

/// The next beat falls where most chances meet, near one period after the last.
void zqBeatGrid::predict()
{
    judge();
    std::array<float, LongestCycle + 2> meeting{}; ///< by blocks from now
    float agreement = 0; // of the chances with the last beat: 1 for all, -1 if it was half a beat off
    for (const Cycle& cycle : m_cycles) {
        const auto length = float(cycle.chances.size());
        for (size_t k = 0; k < cycle.chances.size(); ++k) {
            const float chance = cycle.chances[k];
            const auto place = float(k + 1); // it was heard a block late
            agreement += chance * std::cos(4 * float(M_PI) * (place - float(m_sinceBeat)) / length);
            for (int beat = int(2 * place / length) + 1; beat <= 4; ++beat)
                meeting[std::min(int(std::lround(float(beat) * length / 2 - place)), LongestCycle)] += chance;
        }
    }
    if (agreement < HalfOff)
        m_sinceBeat -= int(m_period / 2);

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

/// Beats of one tempo, so many blocks apart, and how well they fit the music.
struct BeatGuess
{
    float period;
    float sinceBeat; ///< blocks
    std::vector<float> fits; ///< first of these beats, then of others ever further before them, round one period
    float best() const { return *std::max_element(fits.begin(), fits.end()); }

    /// Of beats that lie so far from these, in periods.
    float fitAt(float distance) const
    {
        const float place = (distance - std::floor(distance)) * float(fits.size());
        const auto before = size_t(place) % fits.size();
        const float share = place - std::floor(place);
        return fits[before] * (1 - share) + fits[(before + 1) % fits.size()] * share;
    }
};

/// Makes those beats likelier that fit the music better: the last ones, others of their tempo, and those at tempos that
/// the same sounds suggest.
void zqBeatGrid::judge()
{
    constexpr int Places = 4; ///< in a beat at the present tempo
    const float heardPeriod = float(m_heard - 2) / (zqBeatSense::FewestBeats + 1); ///< the longest that can be judged
    if (m_period > heardPeriod)
        return;
    std::vector<BeatGuess> guesses{{m_period, float(m_sinceBeat), fitsRound(m_period, float(m_sinceBeat), Places)}};
    for (const float ratio : {2 / 3.0f, 3 / 4.0f, 4 / 3.0f, 3 / 2.0f, 1 / 2.0f, 2.0f}) {
        const float period = ratio * m_period;
        if (2 * period < ShortestCycle || 2 * period > LongestCycle || period > heardPeriod)
            continue;
        const float sinceBeat = likeliestBeat(period);
        guesses.push_back({period, sinceBeat, fitsRound(period, sinceBeat, 2)});
    }

    for (Cycle& cycle : m_cycles) {
        const auto length = float(cycle.chances.size());
        const auto distance = [length](const BeatGuess& guess) {
            return std::abs(2 * guess.period - length);
        };
        const BeatGuess& guess = *std::min_element(guesses.begin(), guesses.end(),
            [&](const BeatGuess& a, const BeatGuess& b) { return distance(a) < distance(b); });
        if (distance(guess) > SameLength * length)
            continue;
        const float best = guess.best();
        const float lead = std::clamp(best - guesses[0].best(), -MostSense, MostSense);
        for (size_t k = 0; k < cycle.chances.size(); ++k) {
            const float fit = guess.fitAt(2 * (float(k + 1) - guess.sinceBeat) / length);
            cycle.chances[k] *= std::exp(SenseTrust * (lead + std::max(-MostSense, fit - best)));
        }
    }
    shareOut();
}

std::vector<float> zqBeatGrid::fitsRound(float period, float sinceBeat, int places) const
{
    std::vector<float> fits;
    for (int place = 0; place < places; ++place)
        fits.push_back(fit(period, std::fmod(sinceBeat + period * float(place) / float(places), period)));
    return fits;
}

/// How long ago the last beat was if the music had that tempo, in blocks.
float zqBeatGrid::likeliestBeat(float period) const
{
    constexpr int Around = 2; ///< cycles of nearly the same length
    std::array<float, LongestCycle / 2 + 1> places{};
    const int middle = int(2 * period) - ShortestCycle;
    for (int i = std::max(0, middle - Around); i <= std::min(Cycles - 1, middle + Around); ++i) {
        const std::vector<float>& chances = m_cycles[i].chances;
        const float beat = float(chances.size()) / 2;
        for (size_t k = 0; k < chances.size(); ++k)
            places[int(std::fmod(float(k + 1), beat) / beat * period)] += chances[k];
    }
    return float(std::max_element(places.begin(), places.end()) - places.begin());
}

/// How well beats of that length fit what was heard until the one so many blocks ago.
float zqBeatGrid::fit(float period, float sinceBeat) const
{
    const int beats = std::min(zqBeatSense::MostBeats, int((float(m_heard - 2) - sinceBeat) / period));
    const int count = beats * zqBeatSense::Parts;
    std::vector<zqBeatSense::Part> parts(count);
    for (int k = 0; k < count; ++k) {
        const auto edge = [&](int part) {
            return int(std::lround(sinceBeat + period * float(count - part) / zqBeatSense::Parts));
        };
        const int first = edge(k) - 1;
        const int last = std::min(edge(k + 1), first);
        const float share = 0.5f / float(first - last + 1); // of each band in the mean of two
        for (int i = first; i >= last; --i) {
            for (int band = 0; band < Bands; ++band) {
                parts[k][band / 2] += share * m_levels[i][band];
                parts[k][(Bands + band) / 2] += share * std::max(0.0f, m_levels[i][band] - m_levels[i + 1][band]);
            }
        }
    }
    return zqBeatSense::fit(parts);
}
