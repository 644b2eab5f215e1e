#pragma once

#include <QObject>

#include <atomic>
#include <chrono>
#include <thread>

/// Calls the main thread again and again, and reports answers that come late together with what ran meanwhile.
class MainThreadWatch : public QObject
{
public:
    static constexpr std::chrono::milliseconds Patience{50};

    /// `deed` names what the guest did last.
    explicit MainThreadWatch(const std::atomic<const char*>& deed);
    ~MainThreadWatch() override;

    /// Answers that took longer than allowed, the time without a processor left out.
    int lateAnswers() const { return m_lateAnswers; }
    std::chrono::milliseconds slowestAnswer() const { return m_slowest; }

private:
    void run();
    void awaitAnswer();
    void report(
        std::chrono::nanoseconds took, std::chrono::nanoseconds waited, std::chrono::nanoseconds ran, bool hasTrace);

    const std::atomic<const char*>& m_deed;
    const int m_mainThread;
    std::atomic<bool> m_isStopping{false};
    std::atomic<bool> m_isAnswered{true};
    std::atomic<int> m_lateAnswers{0};
    std::atomic<std::chrono::milliseconds> m_slowest{std::chrono::milliseconds(0)};
    std::thread m_thread;
};
