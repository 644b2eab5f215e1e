#pragma once

#include "zqAbstractHardwareManager.h"
#include "zqNetworkHardware.h"

#include <mutex>

struct zqCompressedSample;

/// The projectors on the network, in the order in which they were added. They stay until the program ends.
class zqNetworkHardwareManager : public zqAbstractHardwareManager
{
    Q_OBJECT
public:
    explicit zqNetworkHardwareManager(quint16 port = zqNetworkHardware::Port, QObject* parent = nullptr);

    int deviceCount() const override;
    zqHardwareList devices() const override;
    void setConnectedDevicesActive(bool active) override;
    bool hasActiveNetworkDevices() const;
    /// Whether a projector has this address.
    bool hasHost(const QHostAddress& address) const;

    /// @name Data thread
    /// One datagram to every projector that was there when the laser was switched on.
    void sendNetworkData(const zqCompressedSample* samples, unsigned count);
    void closeSockets();

public slots:
    /// Adds a projector, once an address.
    void connectToHost(const QString& address);

private:
    const quint16 m_port;
    mutable std::mutex m_mutex;
    std::vector<std::shared_ptr<zqNetworkHardware>> m_devices;
};
