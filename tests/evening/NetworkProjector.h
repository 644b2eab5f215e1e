#pragma once

#include <atomic>
#include <chrono>
#include <thread>

class QByteArray;

/// A projector on the network: it plays what has come, tells how much of it waits, and holds the last sample.
class NetworkProjector
{
public:
    using Clock = std::chrono::steady_clock;
    static constexpr const char* Address = "127.0.0.2"; ///< this machine's own

    NetworkProjector();
    ~NetworkProjector();

    /// While it still has light to show.
    bool isLit(Clock::time_point now) const { return now < m_litUntil.load(); }

private:
    void run();
    void receive(const QByteArray& datagram);

    Clock::time_point m_fedUntil;
    std::atomic<Clock::time_point> m_litUntil{Clock::time_point()};
    std::atomic<bool> m_isStopping{false};
    std::thread m_thread;
};
