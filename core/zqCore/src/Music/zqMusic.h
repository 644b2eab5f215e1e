#pragma once

#include <array>

class zqHybridFlash;
class zqMusicManager;
class zqVantrelSpectrum;

/// All that effects and figures hear, as plain values: made once a sound block by the music manager. All 0 without
/// music.
struct zqMusic
{
    /// A beat clock locked to the tempo nearest its own one.
    struct Tempo
    {
        float bpm = 0;
        float step = 0; ///< beats a sound block (1/60 s)
        float phase = 0; ///< 0 to 1
        float phasePulse = 0; ///< raised near a beat, then falls to 0 within it
        float pulse = 0; ///< 1 on a beat, then falls to 0 within it
        float bestPhase = 0; ///< where the music itself stands in its beat, 1 on the beat
        float confidence = 0; ///< how much the tempo stands out, 0 to 1
    };
    /// One band of the music, followed in several ways, each 0 to 1.
    struct Reactor
    {
        float output = 0;
        float signal = 0; ///< how much the band stands out, held and decaying
        float stat = 0; ///< the same at this moment
        float spin = 0; ///< place in a spin that the music starts, 0 at rest
        float spinPhase = 0; ///< turns on by a quarter of the spin's way
        float walkPhase = 0; ///< turns with the tracked beat
        float beats = 0; ///< tracked ones a sound block, 0 while there are none
    };

    static zqMusic read(const zqMusicManager& manager);

    float bass = 0; ///< 0 to 1
    float mids = 0; ///< 0 to 2
    float high = 0; ///< 0 to 3
    float volume = 0; ///< as the automatic gain leaves it, 0 to 1
    float rhythm = 0; ///< 0 to 1
    float surprise = 0; ///< a band stands out, 0 to 1
    float warm = 0; ///< the beat that returns, 0 to 1
    float fresh = 0; ///< sounds not heard for a while, 0 to 1
    float breath = 0; ///< breathes with the beat, 0 to 1
    float bpm = 0; ///< the chosen tempo, 0 when unknown
    bool isBeat = false; ///< on the one block on which a beat falls
    float beatPlace = 0; ///< counts the beats and their parts at that tempo: whole on a beat; begins anew after 256
    float fastPulse = 0; ///< beats of the two tempo trackers: 1 on a beat, 0 a beat length later
    float slowPulse = 0;
    float fastBpm = 0;
    float slowBpm = 0;
    float fastConfidence = 0; ///< in that tempo
    float level = 0; ///< against the last two seconds, 0 to 1: the kick stands out, however loud the master
    float rise = 0; ///< 1 on a block whose energy rises sharply, else 0
    float steadyBeat = 0; ///< 1 on a block on which a beat falls that goes on evenly, else 0
    bool isSilent = true;
    bool hasHeardMusic = false; ///< since the start of the program; a knock is none
    Tempo tempo20; ///< named by the tempo that each prefers
    Tempo tempo40;
    Tempo tempo117;
    Tempo tempo175;
    Reactor reactor1;
    Reactor reactor2;
    Reactor reactor3;
    Reactor reactor4;
    Reactor reactor5;
    std::array<float, 8> octaves{}; ///< how far each octave from 30 Hz up exceeds its own average, 0 to 1
    std::array<float, 16> bands{}; ///< powers of equal slices of the spectrum, 0 to 1
    std::array<float, 13> styles{}; ///< as `MusicFeature1::shares` counts them
    /// @name Two hues that drift with the style
    float hue = 0; ///< of 4
    float secondHue = 0; ///< of 5

    /// @name Whole tools, null only where no manager is heard
    const zqVantrelSpectrum* spectrum = nullptr; ///< in bins of 30 Hz, and which pitch dominates
    const zqHybridFlash* flashes = nullptr; ///< lights that take turns

    /// Treble times bass, each at least a half: 0.25 in silence.
    float energy() const { return (high + 0.5f) * (bass + 0.5f); }
    /// Energy, surprise or fresh sounds exceed a threshold.
    bool isLively(float threshold) const { return energy() > threshold || surprise > threshold || fresh > threshold; }
};
