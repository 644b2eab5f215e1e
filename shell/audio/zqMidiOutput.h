#pragma once

#include "zqMidiClient.h"
#include "zqMidiInfo.h"

#include <QList>
#include <QObject>
#include <QTimer>

#include <atomic>
#include <mutex>

/// Sends MIDI messages to one device at a time and knows which ones are plugged in. Messages may come from any thread,
/// all other calls from the thread that the object lives on.
class zqMidiOutput : public QObject
{
    Q_OBJECT
public:
    explicit zqMidiOutput(QObject* parent = nullptr);
    zqMidiOutput(std::unique_ptr<zqMidiClient> client, QObject* parent);
    ~zqMidiOutput() override;

    /// Devices of the same name count as one. A device that is plugged in again gets another id.
    QList<zqMidiInfo> getDevices() const { return m_devices; }
    bool isPortOpened() const;

    /// 0 to 15 for the channel that messages are sent on, -1 to send them as they are.
    void setChannel(int channel) { m_channel = channel; }
    void sendMessage(std::vector<unsigned char> message);

public slots:
    /// Closes the open device first. False when there is no such device, or when it can't be opened.
    bool openPort(int id);
    void closePort();
    /// Looks for devices that came and went; happens by itself every 2 s.
    void checkDevices();

signals:
    /// The last moment to send something.
    void portAboutToClose();
    /// The device was out for a moment, and has forgotten what it was sent.
    void portReopened();
    void deviceAdded(const zqMidiInfo& info);
    /// The device is closed by then, if it was open.
    void deviceRemoved(const zqMidiInfo& info);

private:
    QStringList portNames() const;
    void addDevice(const QString& name);

    mutable std::mutex m_mutex; ///< held for single calls of the client, never while signals are emitted
    const std::unique_ptr<zqMidiClient> m_client;
    std::atomic<int> m_channel{-1};
    QTimer m_timer;
    QList<zqMidiInfo> m_devices;
    zqMidiInfo m_opened; ///< invalid while no port is open
    int m_nextId = 0;
};
