#pragma once

#include <QStringList>

#include <memory>
#include <vector>

/// The MIDI system as seen by somebody who sends to other devices. `zqMidiOutput` makes the calls one at a time.
class zqMidiClient
{
public:
    /// The one of this machine. Without a MIDI system it has no ports.
    static std::unique_ptr<zqMidiClient> create();
    virtual ~zqMidiClient() = default;

    /// Every port's name at the port's number; empty for the program's own ones.
    virtual QStringList portNames() = 0;
    [[nodiscard]] virtual bool openPort(int number) = 0;
    virtual void closePort() = 0;
    /// Not any more once the device was unplugged, though it may be back.
    virtual bool isPortOpen() const = 0;
    /// Dropped while no port is open.
    virtual void send(const std::vector<unsigned char>& message) = 0;
};
