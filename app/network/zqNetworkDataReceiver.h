#pragma once

#include <QtGlobal>

#include <chrono>
#include <memory>

class QUdpSocket;

/// Hears how many samples wait in the projectors' buffers. All calls come from the data thread.
class zqNetworkDataReceiver
{
public:
    using Clock = std::chrono::steady_clock;
    /// A projector that has been silent for this long no longer counts.
    static constexpr std::chrono::milliseconds Silence{1000};

    explicit zqNetworkDataReceiver(quint16 port);
    ~zqNetworkDataReceiver();

    void start();
    void stop();
    /// Reads what has come; starts by itself.
    void receive(Clock::time_point now);
    /// The latest count from any projector; 0 when none spoke lately.
    quint32 lastBufferCount() const { return m_lastBufferCount; }

private:
    const quint16 m_port;
    std::unique_ptr<QUdpSocket> m_socket;
    quint32 m_lastBufferCount = 0;
    Clock::time_point m_heardAt;
};
