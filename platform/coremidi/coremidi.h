#pragma once

#include <cstddef>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

/// MIDI devices that one can listen to.
namespace coremidi {

/// Under this name the program's own ports appear to others. They are not listed.
inline constexpr char ClientName[] = "Ravelin";

struct Source
{
    int id = -1; ///< stays the same when the device is plugged in again
    std::string name;
};

/// Bytes of one packet. Called on the receiving thread.
using Receiver = std::function<void(const unsigned char* bytes, size_t length)>;

/// An open source; deleting it closes the source, and no call comes after that.
class Connection
{
public:
    virtual ~Connection() = default;
    /// Whether the device was unplugged since, though it may be back: only another connection hears it then.
    virtual bool isLost() const { return false; }
};

class System
{
public:
    virtual ~System() = default;

    /// The sources plugged in right now; none on a machine without MIDI.
    virtual std::vector<Source> sources() = 0;
    /// Null when the source is gone or can't be opened.
    virtual std::unique_ptr<Connection> connect(int id, Receiver receiver) = 0;
};

/// The MIDI system of this machine.
System& system();
/// Whether this machine has one. Asking the sequencer library without it only fills the console with its complaints.
bool isAvailable();

/// A port as it was plugged in. A device that comes back after a moment has its old name and numbers again, but nobody
/// is connected to it any more. Any thread.
class Plug
{
public:
    /// Of the port with that name in the system.
    explicit Plug(const std::string& systemName = {});
    bool wasPulled() const;

private:
    int m_client = -1;
    int m_port = -1;
    int m_departures = 0; ///< until then
};

/// What a port is called without the numbers that change with every plug.
std::string portName(const std::string& systemName);
/// The sources behind the system's port names, at the same positions; the program's own ports have the id -1. Names
/// that were there before keep their ids, also when a twin has left.
std::vector<Source> identify(
    const std::vector<std::string>& systemNames, const std::map<std::string, int>& idsBefore = {});
} // namespace coremidi
