#include "zqNetworkDataWorker.h"

#include "zqHardwareManager.h"

#include <algorithm>

zqNetworkDataWorker::zqNetworkDataWorker(
    zqBufferManager* buffers, zqHardwareManager* hardware, zqSimulatorEngine* simulator, QObject* parent, quint16 port)
    : zqThreadedDataWorker(buffers, simulator, PointsPerTick, parent)
    , m_hardware(hardware)
    , m_devices(port)
    , m_receiver(port, m_devices)
    , m_samples(PointsPerTick)
{
    m_hardware->addHardwareManager(&m_devices);
}

zqNetworkDataWorker::~zqNetworkDataWorker()
{
    zqThreadedDataWorker::setActive(false);
    m_hardware->removeHardwareManager(&m_devices);
}

std::chrono::milliseconds zqNetworkDataWorker::feed(Clock::time_point now)
{
    if (now - m_due > CatchUp)
        m_due = now;
    if (now >= m_due) {
        m_receiver.receive(now);
        if (m_receiver.lastBufferCount() > BufferLimit)
            m_due = now;
        else
            sendPoints(takePoints(awaitPoints(PointsPerTick)));
        m_due += Tick;
    }
    return std::max(std::chrono::milliseconds(0), std::chrono::ceil<std::chrono::milliseconds>(m_due - now));
}

/// A projector that gets nothing more holds its last sample, whatever became of the program or the cable: each datagram
/// ends in the dark. Nobody sees a gap of 1 / 30000 s.
void zqNetworkDataWorker::sendPoints(unsigned count)
{
    if (!mayShine())
        return;

    std::transform(m_points.begin(), m_points.begin() + long(count), m_samples.begin(),
        [](const zqVertex& point) { return zqCompressedSample(point); });
    for (unsigned first = 0; first < count; first += PointsPerDatagram) {
        const unsigned size = std::min(PointsPerDatagram, count - first);
        m_samples[first + size - 1] = m_samples[first + size - 1].dark();
        m_devices.sendNetworkData(&m_samples[first], size);
    }
}

void zqNetworkDataWorker::darkenAll()
{
    m_devices.closeSockets();
    m_receiver.stop();
}
