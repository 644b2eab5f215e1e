#include "Score.h"

#include <cmath>
#include <sstream>

/// Of the semitones above the tonic.
static constexpr double PureRatios[]
    = {1, 16. / 15, 9. / 8, 6. / 5, 5. / 4, 4. / 3, 45. / 32, 3. / 2, 8. / 5, 5. / 3, 16. / 9, 15. / 8};
static constexpr int Octave = 12;

static constexpr double AttackSeconds = 0.003;
/// Part of the way to a new pitch or size in each sample.
static constexpr double Glide = 0.004;

static double pitch(double tonicHz, int semitones)
{
    const int octave = int(std::floor(double(semitones) / Octave));
    return tonicHz * PureRatios[semitones - octave * Octave] * std::exp2(octave);
}

double wave(double turns)
{
    return std::sin(2 * M_PI * turns);
}

double pluck(const Note& note, double decay)
{
    return note.hz > 0 ? (1 - std::exp(-note.age / AttackSeconds)) * std::exp(-note.age / decay) : 0;
}

double swell(const Note& note, double attack)
{
    return note.hz > 0 ? 1 - std::exp(-note.age / attack) : 0;
}

Tune::Tune(double tonicHz, double beatsPerStep, const std::string& steps)
    : m_beatsPerStep(beatsPerStep)
{
    std::istringstream in(steps);
    for (std::string step; in >> step;) {
        if (step == "-")
            m_steps.push_back(m_steps.back());
        else
            m_steps.push_back({step == "." ? 0 : pitch(tonicHz, std::stoi(step)), m_steps.size()});
    }
}

Note Tune::at(const Moment& now) const
{
    const auto step = size_t(now.beat / m_beatsPerStep);
    const size_t round = step / m_steps.size() * m_steps.size();
    const Step& current = m_steps[step - round];
    const double begin = double(round + current.begin) * m_beatsPerStep;
    return {current.hz, (now.beat - begin) * now.secondsPerBeat};
}

double Turn::next(double hz)
{
    if (hz > 0)
        m_hz += m_hz > 0 ? (hz - m_hz) * Glide : hz;
    m_phase += m_hz / SampleRate;
    m_phase -= std::floor(m_phase);
    return m_phase;
}

Point Voice::next(double hz, double size)
{
    m_size += (size - m_size) * Glide;
    return std::polar(m_size, 2 * M_PI * m_turn.next(hz));
}

Drums::Drums(double drumEvery, double cymbalEvery)
    : m_drumEvery(drumEvery)
    , m_cymbalEvery(cymbalEvery)
{
}

Point Drums::next(const Moment& now)
{
    Point sum;
    if (m_drumEvery > 0) {
        // A tone that falls from 130 to 45 Hz.
        const double age = std::fmod(now.beat, m_drumEvery) * now.secondsPerBeat;
        const double turns = 45 * age + 85 * 0.03 * (1 - std::exp(-age / 0.03));
        sum += Point(0, 0.14 * std::exp(-age / 0.08) * std::sin(2 * M_PI * turns));
    }
    if (m_cymbalEvery > 0) {
        // Between the drum's strokes.
        const double age = std::fmod(now.beat + m_cymbalEvery / 2, m_cymbalEvery) * now.secondsPerBeat;
        m_noise = m_noise * 1664525 + 1013904223;
        const double noise = m_noise / 4294967296.0 - 0.5;
        sum += std::polar(0.09 * std::exp(-age / 0.025) * (noise - m_lastNoise), now.beat);
        m_lastNoise = noise;
    }
    return sum;
}
