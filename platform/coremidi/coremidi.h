#pragma once

#include <cstddef>
#include <functional>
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

/// What a port is called without the numbers that change with every plug.
std::string portName(const std::string& systemName);
/// The sources behind the system's port names, at the same positions; the program's own ports have the id -1.
std::vector<Source> identify(const std::vector<std::string>& systemNames);
} // namespace coremidi
