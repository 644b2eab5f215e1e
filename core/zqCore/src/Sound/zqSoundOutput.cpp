#include "zqSoundOutput.h"

#include "SoundServer.h"

#include <algorithm>

static constexpr long MostAtOnce = 8; ///< more are only louder

void zqSoundMixer::play(const std::shared_ptr<const Sound>& sound, int loops)
{
    if (sound->samples.empty() || countOf(sound.get()) >= MostAtOnce)
        return;
    const std::lock_guard lock(m_mutex);
    m_voices.push_back({sound, loops == EndlessLoops ? loops : std::max(loops, 1)});
}

long zqSoundMixer::countOf(const Sound* sound) const
{
    const std::lock_guard lock(m_mutex);
    return std::count_if(m_voices.begin(), m_voices.end(), [=](const Voice& v) { return v.sound.get() == sound; });
}

void zqSoundMixer::stop(const Sound* sound)
{
    const std::lock_guard lock(m_mutex);
    const auto isIt = [=](const Voice& voice) {
        return voice.sound.get() == sound;
    };
    m_voices.erase(std::remove_if(m_voices.begin(), m_voices.end(), isIt), m_voices.end());
}

void zqSoundMixer::stopOnce()
{
    const std::lock_guard lock(m_mutex);
    const auto ends = [](const Voice& voice) {
        return voice.loops != EndlessLoops;
    };
    m_voices.erase(std::remove_if(m_voices.begin(), m_voices.end(), ends), m_voices.end());
}

void zqSoundMixer::Voice::addTo(float* out, size_t frames)
{
    const float volume = sound->volume;
    for (size_t i = 0; i < 2 * frames && loops != 0; ++i) {
        out[i] += volume * sound->samples[next++];
        if (next < sound->samples.size())
            continue;
        next = 0;
        if (loops != EndlessLoops)
            --loops;
    }
}

bool zqSoundMixer::mix(float* out, size_t frames)
{
    std::fill_n(out, 2 * frames, 0.0f);
    const std::lock_guard lock(m_mutex);
    for (Voice& voice : m_voices)
        voice.addTo(out, frames);
    const auto hasEnded = [](const Voice& voice) {
        return voice.loops == 0;
    };
    m_voices.erase(std::remove_if(m_voices.begin(), m_voices.end(), hasEnded), m_voices.end());
    return !m_voices.empty();
}

zqSoundOutput::zqSoundOutput()
{
    m_thread.setMaxThreadCount(1);
}

zqSoundOutput::~zqSoundOutput() = default;

zqSoundOutput& zqSoundOutput::instance()
{
    static zqSoundOutput output;
    return output;
}

bool zqSoundOutput::open()
{
    if (!m_server) {
        SoundServer::Reports reports;
        reports.played = [this](float* sound, size_t frames) {
            return m_mixer.mix(sound, frames);
        };
        reports.playingEnded = [this] {
            m_mixer.stopOnce();
        };
        m_server = std::make_unique<SoundServer>(std::move(reports));
    }
    return m_server->play();
}
