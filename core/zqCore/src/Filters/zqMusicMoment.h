#pragma once

#include <array>

class zqMusicManager;

/// What a colour filter wants to know about the music, read at once as plain values. All 0 without music.
struct zqMusicMoment
{
    float volume = 0; ///< 0 to 1
    float bass = 0; ///< 0 to 1
    float rhythm = 0; ///< 0 to 1
    float surprise = 0; ///< a band stands out, 0 to 1
    float beat = 0; ///< 1 on a beat, then falls to 0 within it
    float bpm = 0; ///< 0 when unknown
    std::array<float, 5> reactors{}; ///< how much each of five bands moves, 0 to 1
    std::array<float, 8> octaves{}; ///< how far each octave from 30 Hz up exceeds its own average, 0 to 1

    static zqMusicMoment read(const zqMusicManager* music);

    /// Beats a second, folded by octaves to the tempo nearest the preferred one.
    float beatRate(float preferredBpm) const;
};
