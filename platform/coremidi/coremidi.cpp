#include "coremidi.h"

#include <RtMidi.h>

#include <algorithm>
#include <filesystem>
#include <map>

namespace coremidi {
namespace {
constexpr char SequencerFile[] = "/dev/snd/seq";

std::unique_ptr<RtMidiIn> openSequencer()
{
    if (!isAvailable())
        return nullptr;
    try {
        return std::make_unique<RtMidiIn>(RtMidi::LINUX_ALSA, ClientName);
    } catch (const RtMidiError&) {
        return nullptr;
    }
}

std::vector<std::string> portNames(RtMidiIn& input)
{
    std::vector<std::string> names(input.getPortCount());
    for (size_t i = 0; i < names.size(); ++i)
        names[i] = input.getPortName(unsigned(i));
    return names;
}

class OpenPort : public Connection
{
public:
    OpenPort(std::unique_ptr<RtMidiIn> input, unsigned port, Receiver receiver)
        : m_receiver(std::move(receiver))
        , m_input(std::move(input))
    {
        m_input->setCallback(&OpenPort::receive, this);
        m_input->openPort(port, "Input");
    }

private:
    static void receive(double, std::vector<unsigned char>* message, void* self)
    {
        static_cast<OpenPort*>(self)->m_receiver(message->data(), message->size());
    }

    Receiver m_receiver;
    std::unique_ptr<RtMidiIn> m_input; ///< closed first, while the receiver still stands
};

class Sequencer : public System
{
public:
    std::vector<Source> sources() override
    {
        if (!m_lister)
            m_lister = openSequencer();
        if (!m_lister)
            return {};
        std::vector<Source> found = identify(portNames(*m_lister));
        found.erase(
            std::remove_if(found.begin(), found.end(), [](const Source& s) { return s.id == -1; }), found.end());
        return found;
    }

    std::unique_ptr<Connection> connect(int id, Receiver receiver) override
    {
        std::unique_ptr<RtMidiIn> input = openSequencer();
        if (!input)
            return nullptr;
        const std::vector<Source> ports = identify(portNames(*input));
        const auto port = std::find_if(ports.begin(), ports.end(), [id](const Source& s) { return s.id == id; });
        if (id == -1 || port == ports.end())
            return nullptr;
        try {
            return std::make_unique<OpenPort>(std::move(input), unsigned(port - ports.begin()), std::move(receiver));
        } catch (const RtMidiError&) {
            return nullptr;
        }
    }

private:
    std::unique_ptr<RtMidiIn> m_lister;
};

/// FNV-1a, without the sign.
int stableHash(const std::string& text)
{
    uint32_t hash = 2166136261u;
    for (const char c : text)
        hash = (hash ^ uint8_t(c)) * 16777619u;
    return int(hash & 0x7FFFFFFF);
}
} // namespace

System& system()
{
    static Sequencer sequencer;
    return sequencer;
}

bool isAvailable()
{
    std::error_code error;
    return std::filesystem::exists(SequencerFile, error);
}

std::string portName(const std::string& systemName)
{
    // "client:port 20:0"
    const size_t numbers = systemName.find_last_not_of("0123456789:");
    const bool hasNumbers = numbers != std::string::npos && systemName[numbers] == ' '
        && systemName.find(':', numbers) != std::string::npos;
    const std::string name = hasNumbers ? systemName.substr(0, numbers) : systemName;

    // Most ports repeat the client's name.
    const size_t colon = name.find(':');
    if (colon != std::string::npos && name.compare(colon + 1, colon, name, 0, colon) == 0)
        return name.substr(colon + 1);
    return name;
}

std::vector<Source> identify(const std::vector<std::string>& systemNames)
{
    const std::string ownPorts = std::string(ClientName) + ":";
    std::map<std::string, int> seen;
    std::vector<Source> sources;
    for (const std::string& systemName : systemNames) {
        Source source{-1, portName(systemName)};
        if (systemName.compare(0, ownPorts.size(), ownPorts) != 0) {
            const int twin = seen[source.name]++;
            source.id = stableHash(source.name + (twin ? "#" + std::to_string(twin) : ""));
        }
        sources.push_back(std::move(source));
    }
    return sources;
}
} // namespace coremidi
