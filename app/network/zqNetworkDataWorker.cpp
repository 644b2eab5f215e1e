#include "zqNetworkDataWorker.h"

#include "zqHardwareManager.h"

#include <algorithm>

zqNetworkDataWorker::zqNetworkDataWorker(
    zqBufferManager* buffers, zqHardwareManager* hardware, zqSimulatorEngine* simulator, QObject* parent, quint16 port)
    : zqThreadedDataWorker(buffers, simulator, PointsPerTick, parent)
    , m_hardware(hardware)
    , m_devices(port)
    , m_receiver(port)
    , m_samples(PointsPerTick)
{
    m_hardware->addHardwareManager(&m_devices);
}

zqNetworkDataWorker::~zqNetworkDataWorker()
{
    zqThreadedDataWorker::setActive(false);
    m_hardware->removeHardwareManager(&m_devices);
}

std::chrono::milliseconds zqNetworkDataWorker::turn(Clock::time_point now)
{
    if (!mayShine())
        goDark();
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

void zqNetworkDataWorker::sendPoints(unsigned count)
{
    if (!mayShine())
        return;
    if (count == 0)
        return goDark();

    std::transform(m_points.begin(), m_points.begin() + long(count), m_samples.begin(),
        [](const zqVertex& point) { return zqCompressedSample(point); });
    for (unsigned first = 0; first < count; first += PointsPerDatagram)
        m_devices.sendNetworkData(&m_samples[first], std::min(PointsPerDatagram, count - first));
    m_last = m_samples[count - 1];
}

/// A projector that gets nothing more must not hold a lit beam.
void zqNetworkDataWorker::goDark()
{
    if (m_last.isDark())
        return;
    m_last = m_last.dark();
    std::fill_n(m_samples.begin(), PointsPerDatagram, m_last);
    m_devices.sendNetworkData(m_samples.data(), PointsPerDatagram);
}

void zqNetworkDataWorker::darkenAll()
{
    goDark();
    m_devices.closeSockets();
    m_receiver.stop();
}
