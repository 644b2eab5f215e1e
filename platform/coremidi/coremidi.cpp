#include "coremidi.h"

#include <RtMidi.h>
#include <alsa/asoundlib.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <map>
#include <mutex>
#include <set>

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

/// Counts how often ports left the sequencer, which announces it.
class Departures
{
public:
    static Departures& instance()
    {
        static Departures departures;
        return departures;
    }

    int of(int client, int port)
    {
        std::lock_guard lock(m_mutex);
        if (m_sequencer || listen())
            hearAnnouncements();
        return m_ports[{client, port}] + m_ports[{client, AllPorts}] + m_missed;
    }

private:
    static constexpr int AllPorts = -1;

    bool listen()
    {
        if (!isAvailable() || snd_seq_open(&m_sequencer, "default", SND_SEQ_OPEN_INPUT, SND_SEQ_NONBLOCK) < 0)
            return false;
        snd_seq_set_client_name(m_sequencer, ClientName);
        const int port = snd_seq_create_simple_port(m_sequencer, "Announcements",
            SND_SEQ_PORT_CAP_WRITE | SND_SEQ_PORT_CAP_NO_EXPORT, SND_SEQ_PORT_TYPE_APPLICATION);
        snd_seq_connect_from(m_sequencer, port, SND_SEQ_CLIENT_SYSTEM, SND_SEQ_PORT_SYSTEM_ANNOUNCE);
        return true;
    }

    void hearAnnouncements()
    {
        snd_seq_event_t* event = nullptr;
        for (int result = 0; (result = snd_seq_event_input(m_sequencer, &event)) != -EAGAIN;) {
            if (result == -ENOSPC) // too many at once: any port may have left
                ++m_missed;
            else if (result < 0)
                return;
            else if (event->type == SND_SEQ_EVENT_PORT_EXIT)
                ++m_ports[{event->data.addr.client, event->data.addr.port}];
            else if (event->type == SND_SEQ_EVENT_CLIENT_EXIT)
                ++m_ports[{event->data.addr.client, AllPorts}];
        }
    }

    std::mutex m_mutex;
    snd_seq_t* m_sequencer = nullptr; ///< open until the program ends
    std::map<std::pair<int, int>, int> m_ports;
    int m_missed = 0;
};

class OpenPort : public Connection
{
public:
    OpenPort(std::unique_ptr<RtMidiIn> input, unsigned port, Receiver receiver)
        : m_plug(input->getPortName(port))
        , m_receiver(std::move(receiver))
        , m_input(std::move(input))
    {
        m_input->setCallback(&OpenPort::receive, this);
        m_input->openPort(port, "Input");
    }

    bool isLost() const override { return m_plug.wasPulled(); }

private:
    static void receive(double, std::vector<unsigned char>* message, void* self)
    {
        static_cast<OpenPort*>(self)->m_receiver(message->data(), message->size());
    }

    const Plug m_plug;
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
        std::vector<Source> found = identifyPorts(*m_lister);
        found.erase(
            std::remove_if(found.begin(), found.end(), [](const Source& s) { return s.id == -1; }), found.end());
        return found;
    }

    std::unique_ptr<Connection> connect(int id, Receiver receiver) override
    {
        std::unique_ptr<RtMidiIn> input = openSequencer();
        if (!input)
            return nullptr;
        const std::vector<Source> ports = identifyPorts(*input);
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
    std::vector<Source> identifyPorts(RtMidiIn& input)
    {
        const std::vector<std::string> names = portNames(input);
        std::vector<Source> ports = identify(names, m_ids);
        m_ids.clear();
        for (size_t i = 0; i < names.size(); ++i)
            m_ids[names[i]] = ports[i].id;
        return ports;
    }

    std::unique_ptr<RtMidiIn> m_lister;
    std::map<std::string, int> m_ids; ///< at the last look, by the system's names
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

Plug::Plug(const std::string& systemName)
{
    // "client:port 20:0"
    const size_t numbers = systemName.rfind(' ');
    if (numbers == std::string::npos || std::sscanf(&systemName[numbers], "%d:%d", &m_client, &m_port) != 2)
        m_client = -1;
    m_departures = Departures::instance().of(m_client, m_port);
}

bool Plug::wasPulled() const
{
    return Departures::instance().of(m_client, m_port) != m_departures;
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

std::vector<Source> identify(const std::vector<std::string>& systemNames, const std::map<std::string, int>& idsBefore)
{
    std::vector<Source> sources;
    std::set<int> taken;
    for (const std::string& systemName : systemNames) {
        const auto before = idsBefore.find(systemName);
        sources.push_back({before == idsBefore.end() ? -1 : before->second, portName(systemName)});
        taken.insert(sources.back().id);
    }
    const std::string ownPorts = std::string(ClientName) + ":";
    for (size_t i = 0; i < sources.size(); ++i) {
        Source& source = sources[i];
        const bool isOwn = systemNames[i].compare(0, ownPorts.size(), ownPorts) == 0;
        for (int twin = 0; source.id == -1 && !isOwn; ++twin) {
            const int id = stableHash(source.name + (twin ? "#" + std::to_string(twin) : ""));
            if (taken.insert(id).second)
                source.id = id;
        }
    }
    return sources;
}
} // namespace coremidi
