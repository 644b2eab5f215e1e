#pragma once

#include <QAudioFormat>
#include <QObject>

/// A source of sound: it delivers raw audio and tells in which format.
class zqSoundInterface : public QObject
{
    Q_OBJECT
public:
    using QObject::QObject;

    virtual QAudioFormat getAudioFormat() const { return getDefaultAudioFormat(); }
    /// 44100 Hz, stereo, signed 16-bit little-endian PCM.
    static QAudioFormat getDefaultAudioFormat();

signals:
    /// Interleaved stereo floats.
    void bufferUpdated(const float* buffer, int frames, int sampleRate);
    /// Raw bytes in the source's format, on any thread. They last as long as the call.
    void soundUpdated(const char* data, qlonglong len);
};
