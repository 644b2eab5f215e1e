#include "zqMidiInput.h"

#include "coremidi.h"
#include "zqMidiManager.h"
#include "zqMidiPorts.h"

#include <QDebug>

#include <algorithm>

zqMidiInput::zqMidiInput(QObject* parent)
    : zqMidiInput(zqMidiPorts::shared(), parent)
{
}

zqMidiInput::zqMidiInput(std::shared_ptr<zqMidiPorts> ports, QObject* parent)
    : QObject(parent)
    , m_ports(std::move(ports))
{
    // The record registers the meta types that the signals carry across threads.
    connect(this, &zqMidiInput::noteReceived, zqMidiManager::getSharedManager(), &zqMidiManager::addEvent);
    connect(m_ports.get(), &zqMidiPorts::deviceAdded, this, &zqMidiInput::deviceAdded);
    connect(m_ports.get(), &zqMidiPorts::deviceRemoved, this, [this](const zqMidiInfo& info) {
        if (info.id() == m_open.id())
            stop();
        emit deviceRemoved(info);
    });
    connect(m_ports.get(), &zqMidiPorts::checked, this, &zqMidiInput::reconnect);
}

zqMidiInput::~zqMidiInput()
{
    stop();
}

QList<zqMidiInfo> zqMidiInput::getDevices() const
{
    return m_ports->devices();
}

void zqMidiInput::start(const zqMidiInfo& info)
{
    if (isActive())
        return;
    qDebug() << "midi input open" << info.name();
    if (!openMidi(info))
        qWarning() << "Can't open midi" << info.id() << info.name();
}

/// The id decides: names and places in the list may have changed since the choice was stored.
bool zqMidiInput::openMidi(const zqMidiInfo& info)
{
    const QList<zqMidiInfo>& devices = m_ports->devices();
    const auto device = std::find_if(
        devices.begin(), devices.end(), [&info](const zqMidiInfo& listed) { return listed.id() == info.id(); });
    if (device == devices.end()) {
        qWarning() << "Can't find midi port" << info.id() << info.name();
        return false;
    }

    m_open = *device;
    m_parser.reset();
    m_connection = m_ports->system().connect(m_open.id(), [this](const unsigned char* bytes, size_t length) {
        m_parser.parse(
            bytes, length, [this](const zqMidiNote& note) { receive(note); },
            [this](const zqMidiCCMessage& message) { emit messageReceived(message); });
    });
    return isActive();
}

void zqMidiInput::stop()
{
    if (!isActive())
        return;
    qDebug() << "midi input close" << m_open.name();
    m_connection.reset();
    for (zqMidiNote note : std::exchange(m_held, {})) {
        note.on = false;
        note.velocity = 0;
        emit noteReceived(note);
    }
}

/// A device may have been out and in again between two looks at the ports.
void zqMidiInput::reconnect()
{
    if (!isActive() || !m_connection->isLost())
        return;
    stop();
    start(m_open);
}

void zqMidiInput::receive(const zqMidiNote& note)
{
    const auto isSameKey = [&note](const zqMidiNote& held) {
        return held.note == note.note && held.channel == note.channel;
    };
    m_held.erase(std::remove_if(m_held.begin(), m_held.end(), isSameKey), m_held.end());
    if (note.on)
        m_held.push_back(note);
    emit noteReceived(note);
}
