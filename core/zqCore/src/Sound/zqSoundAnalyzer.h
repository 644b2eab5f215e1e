#pragma once

#include "AudioBlock.h"

#include <QAudioFormat>
#include <QMutex>
#include <QObject>

#include <vector>

/// Cuts whatever a sound source delivers into a steady stream of blocks, 60 for each second of sound.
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
    static float s_volumeCoeff;

public slots:
    /// For `zqSoundInterface::soundUpdated`: the sender tells the format.
    void handleSoundUpdated(const char* data, qlonglong len);
    /// For interleaved stereo floats.
    void processAudioBuffer(const float* buffer, int frames, int sampleRate);

signals:
    void audioBlockUpdated(const AudioBlock& block);

private:
    void enqueue(const float* samples, int count);
    void scheduleBlocks();
    void sendBlocks();
    bool cutBlock();

    QMutex m_mutex; ///< guards the queue
    std::vector<float> m_queue;
    int m_queued = 0; ///< floats waiting in the queue

    AudioBlock m_block; ///< the last one sent
    std::vector<float> m_converted; ///< one delivery as stereo floats
    std::vector<float> m_resampled; ///< one delivery at 44100 Hz
};
