#pragma once

#include "AudioBlock.h"

#include <QAudioFormat>
#include <QObject>

#include <atomic>
#include <mutex>
#include <vector>

class zqSoundInterface;

/// Cuts whatever sound sources deliver, each on a thread of its own choice, into a steady stream of blocks, 60 for each
/// second of sound. They are sent by the analyser's thread.
class zqSoundAnalyzer : public QObject
{
    Q_OBJECT
public:
    /// What one delivery may hold; the excess is cut off.
    static constexpr int MaxDeliveryFrames = 8 * AudioBlock::HopFrames;

    explicit zqSoundAnalyzer(QObject* parent = nullptr);

    /// Whether samples of the format can be read; others count as silence.
    static bool isSupported(const QAudioFormat& format);
    /// Converts PCM of any common format to stereo floats: mono goes to both sides, channels past the second are left
    /// out. An unknown format writes nothing.
    static void convertRawToStereoFloatFrame(
        const char* data, qlonglong frames, const QAudioFormat& format, float* out);

    /// The user's input gain.
    static std::atomic<float> s_volumeCoeff;

    /// Takes the raw sound that the source delivers from now on.
    void listenTo(const zqSoundInterface* source);

public slots:
    /// For interleaved stereo floats.
    void processAudioBuffer(const float* buffer, int frames, int sampleRate);

signals:
    void audioBlockUpdated(const AudioBlock& block);

private:
    void takeRaw(const zqSoundInterface* source, const char* data, qlonglong len);
    void resample(const float* buffer, int frames, int sampleRate);
    void enqueue(const float* samples, int count);
    void scheduleBlocks();
    void sendBlocks();
    bool cutBlock();

    std::mutex m_mutex; ///< guards the next four: while sources change, both may deliver
    std::vector<float> m_converted; ///< one delivery as stereo floats
    std::vector<float> m_resampled; ///< one delivery at 44100 Hz
    std::vector<float> m_queue;
    int m_queued = 0; ///< floats waiting in the queue

    AudioBlock m_block; ///< the last one sent; the analyser's thread only
};
