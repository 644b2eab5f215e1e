#pragma once

#include <cstdint>
#include <string>
#include <vector>

static constexpr uint32_t SampleRate = 44100;

/// A recording of one note, from whose loop it goes on for as long as it is held.
struct Sample
{
    int key; ///< MIDI note
    std::vector<float> wave; ///< -1 to 1
    size_t loopBegin; ///< the wave repeats from here ...
    size_t loopEnd; ///< ... to here, and goes on the same for a few samples behind it
};

/// What a setting means, with its number in the file format.
enum class Generator : uint16_t
{
    VibratoToPitch = 6, ///< cents
    FilterCutoff = 8, ///< cents above 8.176 Hz
    FilterResonance = 9, ///< tenths of a decibel
    SweepToFilter = 11, ///< cents
    Chorus = 15, ///< tenths of a percent
    Reverb = 16, ///< tenths of a percent
    Pan = 17, ///< -500 left to 500 right
    VibratoDelay = 23, ///< time cents, here and below
    VibratoFrequency = 24, ///< cents above 8.176 Hz
    SweepAttack = 26,
    SweepDecay = 28,
    SweepSustain = 29, ///< tenths of a percent less than full
    SweepRelease = 30,
    Attack = 34,
    Decay = 36, ///< for a fall of 100 dB
    Sustain = 37, ///< tenths of a decibel below full
    Release = 38,
    KeyToDecay = 40, ///< time cents a key below 60
    Instrument = 41,
    KeyRange = 43,
    Attenuation = 48, ///< tenths of a decibel
    FineTune = 52, ///< cents
    SampleNumber = 53,
    SampleModes = 54
};

struct Setting
{
    Generator generator;
    int amount;
};

/// Seconds as a soundfont counts them.
int timeCents(double seconds);
/// Hz as a soundfont counts them.
int absoluteCents(double hz);

/// Builds a soundfont file.
class SoundFont
{
public:
    explicit SoundFont(const std::string& name)
        : m_name(name)
    {
    }

    /// A preset of bank 0. Each layer plays every note, with the nearest sample and settings of its own.
    void addPreset(const std::string& name, int program, const std::vector<Sample>& samples,
        const std::vector<std::vector<Setting>>& layers);
    bool write(const std::string& path) const;

private:
    struct Preset
    {
        std::string name;
        int program;
        std::vector<std::vector<Setting>> zones;
    };

    std::string m_name;
    std::vector<Sample> m_samples;
    std::vector<Preset> m_presets;
};
