#pragma once

#include "zqNetworkDataReceiver.h"
#include "zqNetworkHardwareManager.h"
#include "zqThreadedDataWorker.h"

class zqHardwareManager;

/// The output loop of the projectors on the network: two datagrams every 10 ms, while a projector's buffer has room.
class zqNetworkDataWorker : public zqThreadedDataWorker
{
    Q_OBJECT
public:
    static constexpr std::chrono::milliseconds Tick{10};
    static constexpr unsigned PointsPerTick = 300;
    static constexpr unsigned PointsPerDatagram = 150;
    /// With more samples than this in a projector's buffer, sending holds.
    static constexpr unsigned BufferLimit = 900;
    /// Ticks that come late are made up for up to here; that refills a projector's buffer and never floods it.
    static constexpr std::chrono::milliseconds CatchUp = 3 * Tick;

    /// Another port is for projectors of a test.
    zqNetworkDataWorker(zqBufferManager* buffers, zqHardwareManager* hardware, zqSimulatorEngine* simulator,
        QObject* parent = nullptr, quint16 port = zqNetworkHardware::Port);
    ~zqNetworkDataWorker() override;

    zqNetworkHardwareManager* deviceManager() { return &m_devices; }
    bool hasActiveDevices() const override { return m_devices.hasActiveNetworkDevices(); }

private:
    std::chrono::milliseconds feed(Clock::time_point now) override;
    void sendPoints(unsigned count);
    void darkenAll() override;

    zqHardwareManager* m_hardware;
    zqNetworkHardwareManager m_devices;
    zqNetworkDataReceiver m_receiver;
    std::vector<zqCompressedSample> m_samples;
    Clock::time_point m_due; ///< of the next tick
};
