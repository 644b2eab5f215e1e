#pragma once

#include <cstdint>
#include <istream>
#include <stdexcept>
#include <string>
#include <vector>

/// A sound, ready for a file: mono, 16 bit.
struct GameSound
{
    static constexpr int SampleRate = 44100;

    std::string name; ///< path below the sound folder, without an ending
    std::vector<int16_t> samples;
};

/// A fault of a score, with its line.
struct ScoreError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

/// Plays a score of game sounds. README.md explains how one is written.
std::vector<GameSound> playScore(std::istream& score);

/// The sound as the bytes of a WAV file.
std::string toWav(const GameSound& sound);
