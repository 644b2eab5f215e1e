#include "zqMidiPorts.h"

#include "coremidi.h"

static constexpr int CheckIntervalMs = 2000;

zqMidiPorts::zqMidiPorts(coremidi::System& system)
    : m_system(system)
    , m_devices(present())
{
    connect(&m_timer, &QTimer::timeout, this, &zqMidiPorts::check);
    m_timer.start(CheckIntervalMs);
}

std::shared_ptr<zqMidiPorts> zqMidiPorts::shared()
{
    static std::weak_ptr<zqMidiPorts> s_ports;
    std::shared_ptr<zqMidiPorts> ports = s_ports.lock();
    if (!ports)
        s_ports = ports = std::make_shared<zqMidiPorts>(coremidi::system());
    return ports;
}

QList<zqMidiInfo> zqMidiPorts::present() const
{
    QList<zqMidiInfo> devices;
    for (const coremidi::Source& source : m_system.sources())
        devices << zqMidiInfo(source.id, QString::fromStdString(source.name));
    return devices;
}

void zqMidiPorts::check()
{
    const QList<zqMidiInfo> now = present();
    const QList<zqMidiInfo> before = m_devices;
    for (const zqMidiInfo& device : before) {
        if (!now.contains(device)) {
            m_devices.removeAll(device);
            emit deviceRemoved(device);
        }
    }
    for (const zqMidiInfo& device : now) {
        if (!m_devices.contains(device)) {
            m_devices << device;
            emit deviceAdded(device);
        }
    }
    emit checked();
}
