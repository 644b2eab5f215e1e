#pragma once

#include "zqElapsedClock.h"

#include <QtGlobal>

#include <memory>

class QUdpSocket;
class zqNetworkHardwareManager;

/// Hears how many samples wait in the projectors' buffers; nobody else in the network may hold the output up. All calls
/// come from the data thread.
class zqNetworkDataReceiver
{
public:
    using Clock = zqElapsedClock;
    /// A projector that has been silent for this long no longer counts.
    static constexpr std::chrono::milliseconds Silence{1000};

    zqNetworkDataReceiver(quint16 port, const zqNetworkHardwareManager& projectors);
    ~zqNetworkDataReceiver();

    void start();
    void stop();
    /// Reads what has come, but not for long; starts by itself.
    void receive(Clock::time_point now);
    /// The latest count from any projector; 0 when none spoke lately.
    quint32 lastBufferCount() const { return m_lastBufferCount; }

private:
    const quint16 m_port;
    const zqNetworkHardwareManager& m_projectors;
    std::unique_ptr<QUdpSocket> m_socket;
    quint32 m_lastBufferCount = 0;
    Clock::time_point m_heardAt;
};
