#include "Loudness.h"

#include "SoundScore.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace {

constexpr double Pi = 3.14159265358979;
constexpr size_t BlocksPerSecond = 10;
constexpr size_t Moment = 4, ShortTerm = 30; ///< blocks that are heard as one
constexpr double Silence = -70; ///< LUFS
constexpr double Softest = 10, SoftestOfRange = 20; ///< LU below the mean; what is softer doesn't count

/// Lifts what ears hear well, and leaves out the deepest.
class Ear
{
public:
    double hear(double in) { return m_deep.pass(m_head.pass(in)); }

private:
    /// A filter of second order; the standard gives its values for 48 kHz, these are made for any rate.
    struct Stage
    {
        double b0, b1, b2, a1, a2;
        double state1 = 0, state2 = 0;

        double pass(double in)
        {
            const double out = b0 * in + state1;
            state1 = b1 * in - a1 * out + state2;
            state2 = b2 * in - a2 * out;
            return out;
        }
    };

    static Stage head()
    {
        constexpr double Hertz = 1681.974450955533, Quality = 0.7071752369554196, Gain = 3.999843853973347;
        const double slope = std::tan(Pi * Hertz / GameSound::SampleRate);
        const double high = std::pow(10, Gain / 20), middle = std::pow(high, 0.4996667741545416);
        const double a0 = 1 + slope / Quality + slope * slope;
        return {(high + middle * slope / Quality + slope * slope) / a0, 2 * (slope * slope - high) / a0,
            (high - middle * slope / Quality + slope * slope) / a0, 2 * (slope * slope - 1) / a0,
            (1 - slope / Quality + slope * slope) / a0};
    }

    static Stage deep()
    {
        constexpr double Hertz = 38.13547087602444, Quality = 0.5003270373238773;
        const double slope = std::tan(Pi * Hertz / GameSound::SampleRate);
        const double a0 = 1 + slope / Quality + slope * slope;
        return {1, -2, 1, 2 * (slope * slope - 1) / a0, (1 - slope / Quality + slope * slope) / a0};
    }

    Stage m_head = head(), m_deep = deep();
};

double lufs(double energy)
{
    return -0.691 + 10 * std::log10(std::max(energy, 1e-12));
}

double mean(const std::vector<double>& energies)
{
    return energies.empty() ? 0 : std::accumulate(energies.begin(), energies.end(), 0.0) / double(energies.size());
}

/// The energies of all passages of a length that are no more than so much softer than their mean.
std::vector<double> loudPassages(std::vector<double> blocks, size_t length, double softest)
{
    std::vector<double> passages;
    for (size_t i = 0; i + length <= blocks.size(); ++i)
        passages.push_back(
            std::accumulate(blocks.begin() + long(i), blocks.begin() + long(i + length), 0.0) / double(length));
    const auto keepAbove = [&passages](double least) {
        passages.erase(
            std::remove_if(passages.begin(), passages.end(), [least](double energy) { return lufs(energy) < least; }),
            passages.end());
    };
    keepAbove(Silence);
    keepAbove(lufs(mean(passages)) - softest);
    return passages;
}

} // namespace

Loudness::Loudness(const Stereo& sound)
{
    constexpr size_t Block = GameSound::SampleRate / BlocksPerSecond;
    Ear left, right;
    double sum = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        const double l = left.hear(double(sound.left[i])), r = right.hear(double(sound.right[i]));
        sum += l * l + r * r;
        if ((i + 1) % Block == 0) {
            m_energies.push_back(sum / double(Block));
            sum = 0;
        }
    }
}

double Loudness::between(double start, double end) const
{
    const auto blockAt = [this](double seconds) {
        return m_energies.begin() + long(std::min(size_t(std::lround(seconds * BlocksPerSecond)), m_energies.size()));
    };
    return lufs(mean(loudPassages({blockAt(start), blockAt(end)}, Moment, Softest)));
}

double Loudness::range() const
{
    std::vector<double> passages = loudPassages(m_energies, ShortTerm, SoftestOfRange);
    if (passages.empty())
        return 0;
    std::sort(passages.begin(), passages.end());
    const auto at = [&passages](double part) {
        return lufs(passages[size_t(part * double(passages.size() - 1) + 0.5)]);
    };
    return at(0.95) - at(0.1);
}
