#include "RecordingMidi.h"

#include <chrono>
#include <thread>

std::vector<RecordingMidi::Message> RecordingMidi::sent(size_t count) const
{
    using namespace std::chrono_literals;
    for (int i = 0; i < 1000; i++, std::this_thread::sleep_for(1ms)) {
        std::lock_guard lock(m_mutex);
        if (m_sent.size() >= count)
            return m_sent;
    }
    return {};
}

void RecordingMidi::forget()
{
    std::lock_guard lock(m_mutex);
    m_sent.clear();
}
