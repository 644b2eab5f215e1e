#pragma once

#include "zqSoundInterface.h"

#include <QHash>

#include <memory>
#include <string>

class SoundServer;

/// An input of the sound server, a microphone or the monitor of what the system plays. Qt's own way there ends for good
/// when the server is away for a few seconds.
///
/// The sound comes on the server's thread: whoever holds the window must not hold the beat.
class zqServerInputDevice : public zqSoundInterface
{
    Q_OBJECT
public:
    explicit zqServerInputDevice(QObject* parent = nullptr);
    ~zqServerInputDevice() override;

    /// The inputs by their names, each with words for people. Empty without a server.
    QHash<QString, QString> inputs() const;
    QString defaultInput() const;
    /// Looks for a server that was away; `inputsChanged` tells when it is there.
    void look();
    /// Whether there is a server that hasn't told its inputs yet.
    bool isAwaited() const;

    /// False when the server is away or has no such input now. It starts by itself when it comes.
    bool start(const QString& name);
    void stop();

signals:
    void inputsChanged();
    /// Sound has come a moment ago. Main thread.
    void heard();
    /// The sound comes from this input now: another one was started, or the server has moved there by itself.
    void inputTaken(const QString& name);
    /// The input ended by itself, unplugged for example.
    void ended();

private:
    void startPluggedInput();
    void deliver(const char* sound, int bytes);
    void onRecordingEnded();

    static constexpr unsigned NoNumber = ~0u;
    std::string m_name; ///< empty while stopped
    unsigned m_number = NoNumber; ///< of the plugged input whose sound comes
    std::unique_ptr<SoundServer> m_server; ///< the last member: its thread calls this object
};
