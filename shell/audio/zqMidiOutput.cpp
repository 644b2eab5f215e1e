#include "zqMidiOutput.h"

#include <algorithm>

static constexpr int CheckIntervalMs = 2000;
static constexpr unsigned char FirstStatus = 0x80;
static constexpr unsigned char FirstSystemStatus = 0xF0; ///< messages without a channel

zqMidiOutput::zqMidiOutput(QObject* parent)
    : zqMidiOutput(zqMidiClient::create(), parent)
{
}

zqMidiOutput::zqMidiOutput(std::unique_ptr<zqMidiClient> client, QObject* parent)
    : QObject(parent)
    , m_client(std::move(client))
{
    zqMidiInfo::registerMetaType();
    checkDevices();
    connect(&m_timer, &QTimer::timeout, this, &zqMidiOutput::checkDevices);
    m_timer.start(CheckIntervalMs);
}

zqMidiOutput::~zqMidiOutput()
{
    closePort();
}

bool zqMidiOutput::isPortOpened() const
{
    std::lock_guard lock(m_mutex);
    return m_client->isPortOpen();
}

QStringList zqMidiOutput::portNames() const
{
    std::lock_guard lock(m_mutex);
    return m_client->portNames();
}

void zqMidiOutput::sendMessage(std::vector<unsigned char> message)
{
    const int channel = m_channel;
    if (channel >= 0 && !message.empty() && message[0] >= FirstStatus && message[0] < FirstSystemStatus)
        message[0] = static_cast<unsigned char>(message[0] + channel);
    std::lock_guard lock(m_mutex);
    m_client->send(message);
}

bool zqMidiOutput::openPort(int id)
{
    closePort();
    const auto device = std::find_if(
        m_devices.begin(), m_devices.end(), [id](const zqMidiInfo& listed) { return listed.id() == id; });
    // By name: the numbers of the ports change with every plug.
    const int port = device == m_devices.end() ? -1 : portNames().indexOf(device->name());
    if (port < 0)
        return false;

    std::lock_guard lock(m_mutex);
    if (!m_client->openPort(port))
        return false;
    m_opened = *device;
    return true;
}

void zqMidiOutput::closePort()
{
    if (!m_opened.isValid())
        return;
    emit portAboutToClose();
    m_opened = {};
    std::lock_guard lock(m_mutex);
    m_client->closePort();
}

void zqMidiOutput::checkDevices()
{
    const QStringList names = portNames();
    const QList<zqMidiInfo> before = m_devices;
    for (const zqMidiInfo& device : before) {
        if (names.contains(device.name()))
            continue;
        if (device == m_opened)
            closePort();
        m_devices.removeAll(device);
        emit deviceRemoved(device);
    }
    for (const QString& name : names) {
        const bool isListed = std::any_of(
            m_devices.cbegin(), m_devices.cend(), [&name](const zqMidiInfo& device) { return device.name() == name; });
        if (!name.isEmpty() && !isListed)
            addDevice(name);
    }
    // A device may have been out and in again since the last look.
    if (m_opened.isValid() && !isPortOpened() && openPort(m_opened.id()))
        emit portReopened();
}

void zqMidiOutput::addDevice(const QString& name)
{
    const zqMidiInfo device(m_nextId++, name);
    m_devices.append(device);
    emit deviceAdded(device);
}
