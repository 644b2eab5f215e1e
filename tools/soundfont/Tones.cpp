#include "Tones.h"

#include <algorithm>
#include <cmath>
#include <complex>
#include <random>

static constexpr int FirstKey = 24;
static constexpr int LastKey = 108;
static constexpr int KeyStep = 6; ///< a sample is played up to three keys higher or lower
static constexpr double HighestOvertone = 15000; ///< Hz; played three keys higher it is still below half the rate
static constexpr float Peak = 0.3f; ///< as loud as the piano
static constexpr size_t Margin = 16; ///< samples round a loop, for the player's interpolation

static double frequency(int key)
{
    return 440 * std::exp2((key - 69) / 12.0);
}

static void normalise(std::vector<float>& wave)
{
    float largest = 0;
    for (float value : wave)
        largest = std::max(largest, std::abs(value));
    for (float& value : wave)
        value *= Peak / largest;
}

/// Calls with each overtone's number, up to those that nobody hears.
template <class Add> static void forOvertones(double hz, Add add)
{
    for (int n = 1; n == 1 || n * hz < HighestOvertone; ++n)
        add(n);
}

std::vector<Sample> ensembleTones()
{
    // Each saw runs so many periods more than the tone itself within the loop, and so it closes.
    static constexpr int Drifts[] = {-3, -1, 0, 2, 4};
    constexpr double LoopSeconds = 1.6;

    std::minstd_rand random(7);
    std::uniform_real_distribution<double> phase(0, 2 * M_PI);
    std::vector<Sample> samples;
    for (int key = FirstKey; key <= LastKey; key += KeyStep) {
        const double hz = frequency(key);
        const double periods = std::round(LoopSeconds * hz);
        const auto length = size_t(std::lround(periods * SampleRate / hz));
        std::vector<float> loop(length);
        for (int drift : Drifts)
            forOvertones(hz, [&](int n) {
                // High overtones fade sooner than in a plain saw: warm, not shrill.
                const double level = 1.0 / n / (1 + n * hz / 6000);
                std::complex<double> beam = std::polar(level, phase(random));
                const std::complex<double> turn = std::polar(1.0, 2 * M_PI * n * (periods + drift) / double(length));
                for (float& value : loop) {
                    value += float(beam.imag());
                    beam *= turn;
                }
            });
        normalise(loop);

        std::vector<float> wave(loop.end() - Margin, loop.end());
        wave.insert(wave.end(), loop.begin(), loop.end());
        wave.insert(wave.end(), loop.begin(), loop.begin() + Margin);
        samples.push_back({key, wave, Margin, Margin + length});
    }
    return samples;
}

std::vector<Sample> laserTones()
{
    constexpr double StrikeSeconds = 1.2; ///< until only the ringing tone is left
    constexpr double LoopSeconds = 0.2;
    constexpr int StepLength = 32; ///< samples between changes of the overtones' levels

    // The flash: overtones shine while a light passes them on its way down.
    auto level = [](int n, double hz, double seconds) {
        const double light = 1 + 24 * std::exp(-seconds / 0.045);
        const double distance = std::log(n / light) / 0.3;
        // Low notes need more than their octaves to be heard.
        const double ringing = (n == 1 ? 1 : n == 2 ? 0.3 : n == 4 ? 0.16 : 0) + 0.5 / n * std::exp(-n * hz / 400);
        const double struck = 0.6 / n * std::exp(-seconds * (2 + n));
        const double flash = 0.55 * std::exp(-distance * distance) * std::exp(-seconds / 0.18);
        return ringing + struck + flash;
    };

    std::vector<Sample> samples;
    for (int key = FirstKey; key <= LastKey; key += KeyStep) {
        const double hz = frequency(key);
        const double periods = std::round(LoopSeconds * hz);
        const auto loopLength = size_t(std::lround(periods * SampleRate / hz));
        const auto loopBegin = size_t(StrikeSeconds * SampleRate);
        std::vector<float> wave(loopBegin + loopLength + Margin);
        forOvertones(hz, [&](int n) {
            const std::complex<double> turn = std::polar(1.0, 2 * M_PI * n * periods / double(loopLength));
            std::complex<double> beam = 1;
            double now = level(n, hz, 0);
            double step = 0;
            for (size_t i = 0; i < wave.size(); ++i) {
                if (i % StepLength == 0) {
                    // In the loop the tone must not change any more.
                    const double next = level(n, hz, double(std::min(i + StepLength, loopBegin)) / SampleRate);
                    step = (next - now) / StepLength;
                }
                wave[i] += float(now * beam.imag());
                now += step;
                beam *= turn;
            }
        });
        normalise(wave);
        samples.push_back({key, wave, loopBegin, loopBegin + loopLength});
    }
    return samples;
}
