#pragma once

#include <complex>
#include <string>
#include <vector>

constexpr int SampleRate = 44100;

// Tonics, Hz.
constexpr double E1 = 41.2;
constexpr double G1 = 49;
constexpr double D2 = 73.42;
constexpr double E2 = 82.41;
constexpr double G2 = 98;

/// x and y, -1 to 1 on the wall.
using Point = std::complex<double>;

/// A place in a piece.
struct Moment
{
    double beat;
    double secondsPerBeat;

    double seconds() const { return beat * secondsPerBeat; }
};

struct Note
{
    double hz = 0; ///< 0 for a rest
    double age = 0; ///< seconds since it began
};

/// A sine, -1 to 1.
double wave(double turns);
/// How loud a plucked note still is after a time, 1 to 0. It fades to a third within `decay` seconds.
double pluck(const Note& note, double decay);
/// The same for a note that swells and then stays.
double swell(const Note& note, double attack);

/// A line of notes that repeats: semitones above a tonic, "-" to hold the note before, "." for a rest.
/// The intervals are pure. Above a tonic of 1 the notes are intervals.
class Tune
{
public:
    Tune(double tonicHz, double beatsPerStep, const std::string& steps);

    Note at(const Moment& now) const;

private:
    struct Step
    {
        double hz;
        size_t begin; ///< step in which the note began
    };

    double m_beatsPerStep;
    std::vector<Step> m_steps;
};

/// A phase that turns at a pitch, and glides to the next one.
class Turn
{
public:
    /// One sample on; returns the phase, 0 to 1. Without a pitch it keeps the last one.
    double next(double hz);

private:
    double m_hz = 0;
    double m_phase = 0;
};

/// A circle that turns at a pitch. Its size never jumps, which would click.
class Voice
{
public:
    Point next(double hz, double size);

private:
    Turn m_turn;
    double m_size = 0;
};

/// What keeps the beat: the whole figure jumps with the drum and bristles with the cymbal.
class Drums
{
public:
    /// Beats between the strokes; 0 leaves one out.
    Drums(double drumEvery, double cymbalEvery);

    Point next(const Moment& now);

private:
    double m_drumEvery;
    double m_cymbalEvery;
    unsigned m_noise = 1;
    double m_lastNoise = 0;
};
