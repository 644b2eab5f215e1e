#include "Instrument.h"

#include "Filter.h"
#include "SawWave.h"

#include <array>

namespace {

constexpr float Pi = 3.14159265f;
constexpr float Rate = GameSound::SampleRate;
constexpr float Silence = 0.001f;
constexpr int ControlSteps = 16; ///< samples between two looks at pitch and filter
constexpr int MostWaves = 7;

// clang-format off
constexpr Instrument Instruments[] = {
    // name     wave                 n detune width sub   attack  decay  sust  release cutoff sweep time   reso  vibr low     pan    echo  room  duck  volume
    {"bass",    Instrument::Saw,      2,  6,    0.1f, 0.8f, 0.003f, 0.25f, 0.5f, 0.04f,  380,   2.2f, 0.10f, 0.25f, 0,  41.2f,  0,     0,    0,    0.55f, 0.44f},
    {"growl",   Instrument::Saw,      3, 14,    0.4f, 0.7f, 0.004f, 0.40f, 0.8f, 0.05f,  620,   1.6f, 0.22f, 0.55f, 0,  41.2f,  0,     0,    0.02f, 0.6f, 0.46f},
    {"sub",     Instrument::Sine,     1,  0,    0,    0,    0.006f, 0.60f, 0.9f, 0.06f,  400,   0,    1,     0,    0,   41.2f,  0,     0,    0,    0.6f,  0.52f},
    {"acid",    Instrument::Saw,      1,  0,    0,    0.2f, 0.003f, 0.30f, 0.5f, 0.03f,  420,   3.0f, 0.12f, 0.86f, 0,  82.4f,  0,     0.18f, 0.05f, 0.3f, 0.42f},
    {"lead",    Instrument::Saw,      3,  9,    0.5f, 0.25f, 0.006f, 0.50f, 0.7f, 0.10f, 3200,  1.2f, 0.15f, 0.15f, 9,  329.6f, 0,     0.34f, 0.25f, 0.2f, 0.36f},
    {"square",  Instrument::Square,   2,  5,    0.4f, 0,    0.004f, 0.35f, 0.6f, 0.06f,  2600,  1.0f, 0.10f, 0.10f, 8,  329.6f, 0,     0.30f, 0.18f, 0.15f, 0.30f},
    {"flute",   Instrument::Triangle, 2,  4,    0.2f, 0,    0.040f, 0.60f, 0.8f, 0.12f,  2800,  0.4f, 0.10f, 0,    14,  523.3f, 0,     0.28f, 0.42f, 0.1f, 0.50f},
    {"brass",   Instrument::Saw,      4, 11,    0.7f, 0.2f, 0.025f, 0.50f, 0.8f, 0.12f,  1500,  1.3f, 0.25f, 0.10f, 4,  164.8f, 0,     0.12f, 0.30f, 0.3f, 0.27f},
    {"saws",    Instrument::Saw,      7, 17,    1,    0.15f, 0.005f, 0.45f, 0.75f, 0.14f, 5200, 0.8f, 0.20f, 0.05f, 0,  196.0f, 0,     0.16f, 0.30f, 0.6f, 0.19f},
    {"pad",     Instrument::Saw,      5, 12,    1,    0,    0.350f, 1,     1,    0.55f,  1300,  0.3f, 1,     0.05f, 3,  164.8f, 0,     0.08f, 0.50f, 0.5f, 0.21f},
    {"choir",   Instrument::Triangle, 6, 16,    1,    0,    0.250f, 1,     1,    0.45f,  1900,  0,    1,     0.20f, 12, 220.0f, 0,     0.10f, 0.60f, 0.4f, 0.20f},
    {"pluck",   Instrument::Saw,      2,  7,    0.7f, 0,    0.002f, 0.22f, 0,    0.16f,  900,   2.6f, 0.07f, 0.25f, 0,  329.6f, 0,     0.36f, 0.26f, 0.3f, 0.52f},
    {"keys",    Instrument::Bell,     2,  1,    0.5f, 0,    0.002f, 0.70f, 0.1f, 0.12f,  6000,  0,    0.30f, 0,    0,   196.0f, 0,     0.16f, 0.28f, 0.25f, 0.25f},
    {"bell",    Instrument::Bell,     2,  3.5f, 0.8f, 0,    0.001f, 0.60f, 0,    0.50f,  12000, 0,    0.35f, 0,    0,   659.3f, 0,     0.34f, 0.40f, 0.1f, 0.34f},
    {"marimba", Instrument::Bell,     1,  4,    0.2f, 0.2f, 0.001f, 0.16f, 0,    0.14f,  9000,  0,    0.04f, 0,    0,   261.6f, 0,     0.20f, 0.24f, 0.1f, 0.52f},
    {"harp",    Instrument::String,   1,  0,    0.3f, 0,    0.001f, 1.10f, 0,    0.30f,  7000,  0,    1,     0,    0,   261.6f, 0,     0.24f, 0.34f, 0.1f, 0.60f},
    {"guitar",  Instrument::String,   2,  5,    0.9f, 0,    0.001f, 0.70f, 0,    0.06f,  3200,  0,    1,     0,    0,   110.0f, 0,     0.12f, 0.20f, 0.2f, 0.55f},
    {"riser",   Instrument::Rush,     1,  0,    1,    0,    0.010f, 1,     1,    0.06f,  500,   4.2f, 1,     0.55f, 0,  220.0f, 0,     0.10f, 0.35f, 0,   1.10f},
    {"fall",    Instrument::Rush,     1,  0,    1,    0,    0.005f, 1,     1,    0.30f,  7000, -4.0f, 1,     0.40f, 0,  220.0f, 0,     0.10f, 0.40f, 0,   1.00f},
    {"kick",    Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   46.0f,  0,     0,    0.01f, 0,   0.80f},
    {"snare",   Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   185.0f, 0,     0,    0.16f, 0,   0.70f},
    {"clap",    Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   185.0f, 0,     0.04f, 0.24f, 0,  0.74f},
    {"rim",     Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   880.0f, 0.25f, 0.12f, 0.20f, 0,  0.40f},
    {"tom",     Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   98.0f,  0,     0.04f, 0.18f, 0,  0.66f},
    {"hat",     Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   220.0f, 0.2f,  0,    0.05f, 0,   0.42f},
    {"open",    Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   220.0f, 0.2f,  0,    0.08f, 0.3f, 0.38f},
    {"shaker",  Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   220.0f, -0.3f, 0,    0.06f, 0,   0.38f},
    {"crash",   Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   220.0f, -0.15f, 0,   0.25f, 0.2f, 0.55f},
    {"boom",    Instrument::Drum,     0,  0,    0,    0,    0,      0,     0,    0,      0,     0,    0,     0,    0,   36.0f,  0,     0,    0.30f, 0,   0.80f},
};

/// A drum is a body whose pitch falls, and a rush of noise.
struct Skin
{
    const char* name;
    float bend; ///< octaves that the pitch falls
    float bendSeconds;
    float body, bodySeconds;
    float noise, noiseSeconds;
    float low, high; ///< hertz between which the noise lies
    int strokes; ///< that follow each other closely
};
constexpr Skin Skins[] = {
    // name    bend  time    body  time   noise  time    low    high   n
    {"kick",   2.6f, 0.028f, 1,    0.16f, 0.10f, 0.006f, 1500,  9000,  1},
    {"snare",  0.6f, 0.020f, 0.6f, 0.07f, 0.75f, 0.085f, 900,   11000, 1},
    {"clap",   0,    1,      0,    1,     1.3f,  0.080f, 900,   5500,  3},
    {"rim",    0.3f, 0.010f, 0.8f, 0.02f, 0.3f,  0.010f, 1500,  8000,  1},
    {"tom",    0.8f, 0.060f, 1,    0.17f, 0.10f, 0.020f, 500,   5000,  1},
    {"hat",    0,    1,      0,    1,     1.6f,  0.022f, 7500,  17000, 1},
    {"open",   0,    1,      0,    1,     1.4f,  0.130f, 6500,  17000, 1},
    {"shaker", 0,    1,      0,    1,     1.5f,  0.030f, 4500,  12000, 1},
    {"crash",  0,    1,      0,    1,     1.2f,  0.550f, 3500,  16000, 1},
    {"boom",   1.6f, 0.120f, 1,    0.60f, 0.35f, 0.250f, 60,    900,   1},
};
// clang-format on

/// Quick dice.
class Noise
{
public:
    explicit Noise(unsigned seed)
        : m_state(seed * 2654435761u + 12345)
    {
    }
    /// -1 to 1
    float next()
    {
        m_state = m_state * 1664525u + 1013904223u;
        return float(int(m_state)) / 2147483648.0f;
    }

private:
    unsigned m_state;
};

/// Part that is left of a fall after each sample.
float fading(float seconds)
{
    return std::exp(-1 / (Rate * std::max(seconds, 1e-4f)));
}

float semitone(float count)
{
    return std::exp2(count / 12);
}

/// How loud a note is from its start to its end.
class Envelope
{
public:
    Envelope(const Instrument& voice, float seconds)
        : m_rise(1 / (Rate * voice.attack))
        , m_sustain(voice.sustain)
        , m_decay(fading(voice.decay))
        , m_release(fading(voice.release))
        , m_held(int(seconds * Rate))
    {
    }
    float next()
    {
        if (m_held-- > 0) {
            m_level = m_sustain + (m_level - m_sustain) * m_decay;
            m_attack = std::min(1.0f, m_attack + m_rise);
        } else {
            m_level *= m_release;
        }
        return m_level * m_attack;
    }
    bool isOver() const { return m_level < Silence; }
    float level() const { return m_level; }

private:
    float m_rise, m_sustain, m_decay, m_release;
    int m_held;
    float m_level = 1, m_attack = 0;
};

/// The waves of a voice, side by side.
class Waves
{
public:
    Waves(const Instrument& voice, Noise& noise)
        : m_voice(voice)
        , m_count(std::min(voice.waves, MostWaves))
    {
        const bool isBell = voice.wave == Instrument::Bell;
        for (int i = 0; i < m_count; ++i) {
            const float place = m_count > 1 ? 2 * float(i) / float(m_count - 1) - 1 : 0;
            m_phase[size_t(i)] = m_count > 1 && !isBell ? 0.5f + 0.5f * noise.next() : 0;
            m_detune[size_t(i)] = semitone(place * (isBell ? 4 : voice.detune) / 100);
            // Neighbours in pitch stand on opposite sides.
            const float side = place * voice.width * (i % 2 ? -1.0f : 1.0f);
            m_left[size_t(i)] = std::sqrt(0.5f - 0.5f * side);
            m_right[size_t(i)] = std::sqrt(0.5f + 0.5f * side);
        }
    }

    void setPitch(float hertz) { m_step = hertz / Rate; }

    /// `level` is how fresh a bell is struck, 1 to 0.
    void next(float level, float& left, float& right)
    {
        left = right = 0;
        for (size_t i = 0; i < size_t(m_count); ++i) {
            const float step = m_step * m_detune[i];
            const float sample = waveAt(m_phase[i], step, level);
            left += sample * m_left[i];
            right += sample * m_right[i];
            m_phase[i] += step;
            m_phase[i] -= float(int(m_phase[i]));
        }
        const float scale = 1 / std::sqrt(float(m_count));
        const float sub = m_voice.sub > 0 ? m_voice.sub * std::sin(2 * Pi * m_subPhase) : 0;
        left = left * scale + sub;
        right = right * scale + sub;
        m_subPhase += m_step / 2;
        m_subPhase -= float(int(m_subPhase));
        m_turn += m_step;
        m_turn -= m_turn > 64 ? 64 : 0;
    }

private:
    float waveAt(float phase, float step, float level) const
    {
        switch (m_voice.wave) {
        case Instrument::Saw:
            return sawWave(phase, step);
        case Instrument::Square:
            return 0.8f * (sawWave(phase, step) - sawWave(phase < 0.5f ? phase + 0.5f : phase - 0.5f, step));
        case Instrument::Triangle:
            return 1.4f * (1 - 4 * std::fabs(phase - 0.5f));
        case Instrument::Bell:
            return 1.4f * std::sin(2 * Pi * phase + 1.8f * level * std::sin(2 * Pi * m_voice.detune * m_turn));
        default:
            return 1.4f * std::sin(2 * Pi * phase);
        }
    }

    const Instrument& m_voice;
    int m_count;
    float m_step = 0;
    float m_subPhase = 0;
    float m_turn = 0; ///< counts on, for the other wave of a bell
    std::array<float, MostWaves> m_phase, m_detune, m_left, m_right;
};

/// Pitch, filter and volume of a note at one moment, in the middle of what changes.
struct Moment
{
    float seconds;
    float part; ///< of the note's length, at most 1
};

float cutoffAt(const Instrument& voice, const SongNote& note, float pitch, const Moment& now)
{
    // High notes are brighter, by half as much as they are higher.
    const float key = std::sqrt(std::max(pitch / voice.low, 0.25f));
    const float opening = voice.sweep * std::exp(-now.seconds / voice.sweepSeconds);
    return voice.cutoff * key * std::exp2(opening) * note.brightness.at(now.part);
}

Stereo playWaves(
    const Instrument& voice, const SongNote::Pitch& pitch, float seconds, const SongNote& note, unsigned seed)
{
    Noise noise(seed);
    Waves waves(voice, noise);
    Envelope envelope(voice, seconds);
    Filter left, right;
    Stereo sound;
    sound.reserve(size_t((seconds + 8 * voice.release) * Rate));
    const float struck = fading(voice.sweepSeconds);
    float freshness = 1, volume = 0;
    for (int i = 0; !envelope.isOver(); ++i) {
        if (i % ControlSteps == 0) {
            const float time = float(i) / Rate;
            const Moment now{time, std::min(time / seconds, 1.0f)};
            const float tremble = voice.vibrato * std::min(time / 0.6f, 1.0f) * std::sin(2 * Pi * 5.3f * time);
            const float hertz = pitch.from * std::pow(pitch.to / pitch.from, now.part) * semitone(tremble / 100);
            waves.setPitch(hertz);
            const float cutoff = cutoffAt(voice, note, hertz, now);
            left.set(cutoff, voice.resonance);
            right.set(cutoff, voice.resonance);
            volume = note.volume.at(now.part);
        }
        float l = 0, r = 0;
        waves.next(freshness, l, r);
        const float level = envelope.next() * volume;
        sound.push(left.low(l) * level, right.low(r) * level);
        freshness *= struck;
    }
    return sound;
}

/// Noise runs round a string that swallows its brightness.
Stereo playString(
    const Instrument& voice, const SongNote::Pitch& pitch, float seconds, const SongNote& note, unsigned seed)
{
    Noise noise(seed);
    Stereo sound;
    for (int number = 0; number < voice.waves; ++number) {
        const float side = voice.waves > 1 ? voice.width * (number % 2 ? 1.0f : -1.0f) : 0;
        const float hertz = pitch.from * semitone((number % 2 ? voice.detune : 0) / 100);
        const float length = Rate / hertz - 0.5f; // the mean of two neighbours takes half a sample
        std::vector<float> string(size_t(length) + 2);
        Filter pick;
        pick.set(voice.cutoff * note.brightness.from, 0);
        for (float& place : string)
            place = pick.low(noise.next());
        const float keep = std::exp(-1 / (hertz * voice.decay));
        const float rest = length - std::floor(length);
        sound.reserve(size_t((seconds + 8 * voice.release) * Rate));
        Envelope envelope(
            {"", Instrument::String, 0, 0, 0, 0, voice.attack, 100, 1, voice.release, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0},
            seconds);
        size_t head = 0;
        float last = 0;
        const size_t count = string.size();
        const auto most = size_t((seconds + 8 * voice.release) * Rate);
        for (size_t i = 0; i < most && !envelope.isOver(); ++i) {
            const size_t back = size_t(length);
            const float near = string[(head + count - back) % count];
            const float far = string[(head + count - back - 1) % count];
            const float now = near + rest * (far - near);
            string[head] = keep * 0.5f * (now + last);
            last = now;
            head = (head + 1) % count;
            const float level = envelope.next() * note.volume.from;
            if (i >= sound.size())
                sound.push(0, 0);
            sound.left[i] += now * level * std::sqrt(0.5f - 0.5f * side);
            sound.right[i] += now * level * std::sqrt(0.5f + 0.5f * side);
        }
    }
    return sound;
}

/// Noise whose pitch climbs or falls over the whole length.
Stereo playRush(const Instrument& voice, float seconds, const SongNote& note, unsigned seed)
{
    Noise noise(seed);
    Envelope envelope(voice, seconds);
    Filter left, right;
    Stereo sound;
    float volume = 0;
    for (int i = 0; !envelope.isOver(); ++i) {
        if (i % ControlSteps == 0) {
            const float part = std::min(float(i) / Rate / seconds, 1.0f);
            const float cutoff = voice.cutoff * std::exp2(voice.sweep * part) * note.brightness.at(part);
            left.set(cutoff, voice.resonance);
            right.set(cutoff, voice.resonance);
            volume = note.volume.at(part) * (voice.sweep > 0 ? part * part : 1 - part);
        }
        const float level = envelope.next() * volume;
        sound.push(left.band(noise.next()) * level, right.band(noise.next()) * level);
    }
    return sound;
}

Stereo playDrum(const Skin& skin, const SongNote::Pitch& pitch, const SongNote& note, unsigned seed)
{
    constexpr float StrokeSeconds = 0.011f;
    Noise noise(seed);
    Filter low[2], high[2];
    for (int side = 0; side < 2; ++side) {
        low[side].set(skin.high * note.brightness.from, 0);
        high[side].set(skin.low, 0);
    }
    const float bodyFade = fading(skin.bodySeconds), noiseFade = fading(skin.noiseSeconds);
    const float burstFade = fading(StrokeSeconds / 3), bendFade = fading(skin.bendSeconds);
    float body = skin.body, rush = skin.noise, bend = skin.bend, phase = 0;
    Stereo sound;
    for (int i = 0; body > Silence || rush > Silence; ++i) {
        const float swing = std::tanh(1.6f * body * std::sin(2 * Pi * phase));
        phase += pitch.from * std::exp2(bend) / Rate;
        phase -= float(int(phase));
        const bool isLastStroke = i >= int(float(skin.strokes - 1) * StrokeSeconds * Rate);
        if (!isLastStroke && i % int(StrokeSeconds * Rate) == 0)
            rush = skin.noise;
        const float rise = std::min(1.0f, float(i) / 20);
        const float l = low[0].low(high[0].high(noise.next())) * rush;
        const float r = low[1].low(high[1].high(noise.next())) * rush;
        const float common = 0.5f * (l + r);
        sound.push((swing + common + 0.4f * (l - common)) * rise * note.volume.from,
            (swing + common + 0.4f * (r - common)) * rise * note.volume.from);
        rush *= isLastStroke ? noiseFade : burstFade;
        if (i + 1 == int(float(skin.strokes - 1) * StrokeSeconds * Rate))
            rush = skin.noise;
        body *= bodyFade;
        bend *= bendFade;
    }
    return sound;
}

} // namespace

const Instrument* Instrument::find(const std::string& name)
{
    for (const Instrument& instrument : Instruments)
        if (name == instrument.name)
            return &instrument;
    return nullptr;
}

Stereo Instrument::play(const SongNote::Pitch& pitch, float seconds, const SongNote& note, unsigned seed) const
{
    switch (wave) {
    case String:
        return playString(*this, pitch, seconds, note, seed);
    case Rush:
        return playRush(*this, seconds, note, seed);
    case Drum:
        for (const Skin& skin : Skins)
            if (std::string(skin.name) == name)
                return playDrum(skin, pitch, note, seed);
        return Stereo();
    default:
        return playWaves(*this, pitch, seconds, note, seed);
    }
}
