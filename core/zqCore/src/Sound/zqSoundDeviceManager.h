#pragma once

#include "zqSoundDeviceInfo.h"

#include <QHash>
#include <QList>
#include <QObject>
#include <QTimer>

#include <memory>

class zqMidiDevice;
class zqQAudioInputDevice;
class zqServerInputDevice;
class zqSoundAnalyzer;
class zqSoundStubDevice;

/// The switchboard of live sound: lists the inputs and lets one at a time feed the analyser. While none does, silence
/// keeps the blocks coming, so that the figures still move.
class zqSoundDeviceManager : public QObject
{
    Q_OBJECT
public:
    explicit zqSoundDeviceManager(QObject* parent = nullptr);
    ~zqSoundDeviceManager() override;

    static void registerMetaType();

    /// Inputs whose type shares a bit with the mask; all of them for 0.
    QList<zqSoundDeviceInfo> getAvailableDevices(int mask) const;
    /// The system's default input for AudioInput, else the first one listed of the type.
    zqSoundDeviceInfo getDefaultDevice(int type) const;
    void refreshAvailableDevices();
    /// Words for people, by the names of inputs, where there are some.
    const QHash<QString, QString>& descriptions() const { return m_descriptions; }

    /// The chosen input; the empty description when none is.
    zqSoundDeviceInfo getDeviceInfo() const { return m_current; }
    /// Switches to another input. When it can't be opened, `error` tells and the one before goes on. An audio input
    /// that is lost later is opened again as soon as it is back.
    void setDeviceInfo(const zqSoundDeviceInfo& info);

    /// Halts every source, the silence too.
    void deleteAudioInput();

    /// Of live sound. Its blocks come on the thread that it is moved to.
    zqSoundAnalyzer* analyzer() const { return m_analyzer.get(); }

signals:
    /// There are inputs where none were listed, or a sound server has come and tells better ones.
    void inputsFound();
    /// The sound comes from this input now, for example because the chosen one was unplugged or is back.
    void inputTaken(const zqSoundDeviceInfo& input);
    /// A text for the user.
    void error(const QString& error);

private:
    void watchAudioInput();
    void takeNewInputs();
    /// Lets silence stand in until the current audio input delivers again, and tries to open it from time to time.
    void awaitAudioInput();
    void logDevices() const;
    bool activate(const zqSoundDeviceInfo& info);
    bool startSource(const zqSoundDeviceInfo& info);
    bool startAudioInput(const QString& name);

    QList<zqSoundDeviceInfo> m_devices;
    QHash<QString, QString> m_descriptions;
    bool m_isServed = false; ///< the inputs are those of a sound server
    zqSoundDeviceInfo m_current;
    zqServerInputDevice* m_serverInput;
    zqQAudioInputDevice* m_audioInput;
    zqMidiDevice* m_midi;
    zqSoundStubDevice* m_stub;
    std::unique_ptr<zqSoundAnalyzer> m_analyzer;
    QTimer m_stallTimer; ///< runs out when the audio input delivers nothing
    QTimer m_reopenTimer; ///< runs while the audio input is awaited
    QTimer m_lookTimer; ///< runs until a sound server has an input
    QString m_reason; ///< why the audio input didn't open, on a line of its own
};
