#pragma once

#include "MachineWatch.h"
#include "Scheduling.h"

#include <QObject>

#include <string>

/// Calls the main thread again and again, and reports answers that come late together with what ran meanwhile.
class MainThreadWatch : public QObject
{
public:
    static constexpr std::chrono::milliseconds Patience{50};

    /// `deed` names what the guest did last.
    MainThreadWatch(const std::atomic<const char*>& deed, const MachineWatch& machine);
    ~MainThreadWatch() override;

    /// Answers that took longer than allowed, the time without a processor left out.
    int lateAnswers() const { return m_lateAnswers; }
    std::chrono::milliseconds slowestAnswer() const { return m_slowest; }
    /// Late ones that a busy machine or X server kept back.
    int excusedAnswers() const { return m_excusedAnswers; }

private:
    void run();
    void awaitAnswer();
    void judge(std::chrono::steady_clock::time_point start, std::chrono::nanoseconds took, const Scheduling& meanwhile,
        const std::string& trace);

    const std::atomic<const char*>& m_deed;
    const MachineWatch& m_machine;
    const int m_mainThread;
    std::atomic<bool> m_isStopping{false};
    std::atomic<bool> m_isAnswered{true};
    std::atomic<int> m_lateAnswers{0};
    std::atomic<int> m_excusedAnswers{0};
    std::atomic<std::chrono::milliseconds> m_slowest{std::chrono::milliseconds(0)};
    std::thread m_thread;
};
