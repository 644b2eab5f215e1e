#include "Voice.h"

#include "SawWave.h"
#include "SoundScore.h"

#include <cmath>
#include <random>

static constexpr float Pi = 3.14159265f;
static constexpr float SampleSeconds = 1.0f / GameSound::SampleRate;
static constexpr float Silence = 0.001f;
static constexpr float BellOvertone = 3.5f;

// clang-format off
static constexpr Voice Voices[] = {
    // name    wave             attack  decay  release bend  time    bright thin  x
    {"pluck",  Voice::Triangle, 0.002f, 0.14f, 0.05f,  0,    1,      6000,  60,   440},
    {"beep",   Voice::Square,   0.002f, 0,     0.012f, 0,    1,      3500,  60,   440},
    {"bell",   Voice::Bell,     0.001f, 0.30f, 0.12f,  0,    1,      9000,  60,   880},
    {"lead",   Voice::Square,   0.004f, 0.30f, 0.05f,  0.4f, 0.02f,  2600,  80,   440},
    {"bass",   Voice::Saw,      0.003f, 0.22f, 0.03f,  0,    1,      700,   30,   55},
    {"pad",    Voice::Saw,      0.080f, 0,     0.25f,  0,    1,      1200,  120,  220},
    {"kick",   Voice::Sine,     0.001f, 0.10f, 0.05f,  30,   0.025f, 4000,  20,   48},
    {"snare",  Voice::Noise,    0.001f, 0.06f, 0.04f,  0,    1,      7000,  700,  200},
    {"hat",    Voice::Noise,    0.001f, 0.02f, 0.01f,  0,    1,      16000, 6000, 200},
    {"crash",  Voice::Noise,    0.001f, 0.12f, 0.08f,  0,    1,      2500,  40,   200},
    {"zap",    Voice::Saw,      0.001f, 0.16f, 0.05f,  24,   0.05f,  4000,  60,   110},
};
// clang-format on

const Voice* Voice::find(const std::string& name)
{
    for (const Voice& voice : Voices)
        if (name == voice.name)
            return &voice;
    return nullptr;
}

static float waveAt(Voice::Wave wave, float phase, float step, float level, std::minstd_rand& random)
{
    const float angle = 2 * Pi * phase;
    switch (wave) {
    case Voice::Sine:
        return std::sin(angle);
    case Voice::Triangle:
        return 1 - 4 * std::fabs(phase - 0.5f);
    case Voice::Square:
        return sawWave(phase, step) - sawWave(std::fmod(phase + 0.5f, 1.0f), step);
    case Voice::Saw:
        return sawWave(phase, step);
    case Voice::Bell:
        return std::sin(angle + 1.5f * level * std::sin(BellOvertone * angle));
    case Voice::Noise:
        return std::uniform_real_distribution<float>(-1, 1)(random);
    }
    return 0;
}

std::vector<float> Voice::play(const Note& note) const
{
    const float soften = 1 - std::exp(-2 * Pi * brightness * SampleSeconds);
    const float thin = 1 - std::exp(-2 * Pi * thinness * SampleSeconds);
    std::minstd_rand random;
    std::vector<float> samples;
    float phase = 0;
    float soft = 0, softer = 0, low = 0;
    float level = 1;
    for (float time = 0; level > Silence; time = float(samples.size()) * SampleSeconds) {
        const float slide = std::min(time / note.seconds, 1.0f);
        const float semitones = bend * std::exp(-time / bendSeconds);
        const float pitch = note.from * std::pow(note.to / note.from, slide) * std::exp2(semitones / 12);
        const float step = pitch * SampleSeconds;

        soft += soften * (waveAt(wave, phase, step, level, random) - soft);
        softer += soften * (soft - softer);
        low += thin * (softer - low);
        samples.push_back((softer - low) * level * std::min(time / attack, 1.0f) * note.volume);

        phase += step;
        phase -= std::floor(phase);
        const float fall = time > note.seconds ? release : decay;
        if (fall > 0)
            level *= std::exp(-SampleSeconds / fall);
    }
    return samples;
}
