#pragma once

#include "zqSoundInterface.h"

#include <QAudio>
#include <QAudioDeviceInfo>
#include <QList>
#include <QPointer>

#include <vector>

class QAudioInput;
class QIODevice;

/// An audio input of a system without a sound server.
class zqQAudioInputDevice : public zqSoundInterface
{
    Q_OBJECT
public:
    explicit zqQAudioInputDevice(QObject* parent = nullptr);
    ~zqQAudioInputDevice() override;

    static QList<QAudioDeviceInfo> getDevices();
    static QAudioDeviceInfo getDefaultDevice();

    /// Opens the device in place of the one before; false when no sound will flow, after `error` told why.
    bool activateInputDevice(const QAudioDeviceInfo& info);
    void stop();
    bool isActive() const { return m_input != nullptr; }
    /// The format in use; invalid before the first activation.
    QAudioFormat getAudioFormat() const override { return m_format; }

signals:
    /// A text for the user.
    void error(const QString& error);
    /// The device ended by itself, unplugged for example.
    void ended();

private:
    void onInputReadyRead();
    void onAudioInputStateChanged(QAudio::State state);

    std::vector<char> m_readBuffer;
    int m_torn = 0; ///< bytes of an unfinished frame at the buffer's start
    QAudioFormat m_format;
    QAudioInput* m_input = nullptr;
    QPointer<QIODevice> m_stream; ///< what the running input delivers into
};
