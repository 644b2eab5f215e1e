#pragma once

#include "zqMidiInfo.h"
#include "zqMidiNote.h"
#include "zqMidiParser.h"

#include <QList>
#include <QObject>

#include <memory>
#include <vector>

class zqMidiPorts;
namespace coremidi {
class Connection;
}

/// Listens to one MIDI device at a time and knows which ones are plugged in. Every note also goes to the shared record
/// of notes.
class zqMidiInput : public QObject
{
    Q_OBJECT
public:
    explicit zqMidiInput(QObject* parent = nullptr);
    zqMidiInput(std::shared_ptr<zqMidiPorts> ports, QObject* parent);
    ~zqMidiInput() override;

    QList<zqMidiInfo> getDevices() const;
    /// Whether a device is open.
    bool isActive() const { return m_connection != nullptr; }

public slots:
    /// Opens the device; does nothing while one is open.
    void start(const zqMidiInfo& info);
    /// Releases the notes whose keys are down: the device can't any more.
    void stop();

signals:
    /// Both come from the receiving thread, but for the releases of `stop`.
    void noteReceived(const zqMidiNote& note);
    void messageReceived(const zqMidiCCMessage& message);

    void deviceAdded(const zqMidiInfo& info);
    /// The device is closed by then, if it was open.
    void deviceRemoved(const zqMidiInfo& info);

private:
    bool openMidi(const zqMidiInfo& info);
    void reconnect();
    void receive(const zqMidiNote& note);

    std::shared_ptr<zqMidiPorts> m_ports;
    zqMidiInfo m_open; ///< the device that was opened last
    zqMidiParser m_parser;
    std::vector<zqMidiNote> m_held; ///< the receiving thread's, until the device is closed
    std::unique_ptr<coremidi::Connection> m_connection; ///< null while no device is open
};
