#pragma once

#include <QThreadPool>

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <vector>

class SoundServer;

/// Sums up sounds that are played at once. Any thread.
class zqSoundMixer
{
public:
    static constexpr int EndlessLoops = -2;

    struct Sound
    {
        std::vector<float> samples; ///< interleaved stereo, 44100 frames a second; fixed once it is played
        std::atomic<float> volume{0.5f}; ///< factor; may change while it is heard
    };

    /// Beside earlier ones; of the same sound up to eight are heard.
    void play(const std::shared_ptr<const Sound>& sound, int loops);
    void stop(const Sound* sound);
    /// Ends all that would end by itself.
    void stopOnce();
    bool isPlaying(const Sound* sound) const { return countOf(sound) > 0; }

    /// Writes the next frames; false when nothing is played any more.
    bool mix(float* out, size_t frames);

private:
    struct Voice
    {
        void addTo(float* out, size_t frames);

        std::shared_ptr<const Sound> sound;
        int loops; ///< that are left, the current one included
        size_t next = 0; ///< of the samples
    };
    long countOf(const Sound* sound) const;

    mutable std::mutex m_mutex;
    std::vector<Voice> m_voices;
};

/// Where all sounds of the program are played. Qt's own player of sounds falls silent for good when the sound server is
/// away for a few seconds.
class zqSoundOutput
{
public:
    static zqSoundOutput& instance();

    zqSoundMixer& mixer() { return m_mixer; }
    /// Calls this on the thread of the sounds, in turn: files and the server take their time.
    void later(const std::function<void()>& call) { m_thread.start(call); }
    /// False while there is no sound server. On the thread of the sounds.
    bool open();

private:
    zqSoundOutput();
    ~zqSoundOutput();

    zqSoundMixer m_mixer;
    std::unique_ptr<SoundServer> m_server; ///< null before the first sound
    QThreadPool m_thread; ///< of one thread; the last member, so that it ends first
};
