#pragma once

#include "quarrixlib.h"

#include <chrono>
#include <deque>
#include <mutex>

/// Simulated controllers behind the same interface as real ones. A program finds as many as the variable
/// QUARRIX_CONTROLLERS says, one when it is not set; tests plug them in and pull them out.
namespace quarrix {

/// A device sample as it arrived.
struct ReceivedSample
{
    uint16_t greenRed = 0;
    uint16_t blue = 0;
    uint16_t x = 0;
    uint16_t y = 0;

    bool isDark() const { return greenRed == 0 && blue == 0; }
};

class SimulatedDevice : public Device
{
public:
    static constexpr unsigned RingSize = 768; ///< samples
    static constexpr unsigned MaximumRate = 30000; ///< samples a second
    static constexpr size_t RememberedSamples = 300000;

    explicit SimulatedDevice(std::string serialNumber);

    bool readSetup(Setup& setup) override;
    bool clearRingBuffer() override;
    bool setOutputEnabled(bool enabled) override;
    bool setIldaRate(unsigned samplesPerSecond) override;
    bool sendSamples(const void* samples, unsigned count) override;
    bool readBufferFill(unsigned& samples) override;

    /// @name What a test does to it
    void setPluggedIn(bool pluggedIn);
    void failNextSend();
    /// A deaf controller goes on with what it has; calls that would change it fail.
    void setDeaf(bool deaf);

    /// @name What a test sees of it
    /// The newest samples, oldest first; ten seconds are remembered.
    std::vector<ReceivedSample> received(size_t most = RememberedSamples) const;
    bool isOutputEnabled() const;
    unsigned ildaRate() const;
    /// How often the ring buffer ran dry while the output was on.
    unsigned underruns() const;
    /// The longest time that the output was on without a sample, of those that have ended since the last call.
    std::chrono::microseconds takeLongestDrought();

private:
    void drain();

    const std::string m_serialNumber;
    mutable std::mutex m_mutex;
    std::deque<ReceivedSample> m_received;
    std::chrono::steady_clock::time_point m_drainedUntil;
    unsigned m_fill = 0; ///< samples in the ring buffer
    unsigned m_rate = MaximumRate;
    unsigned m_underruns = 0;
    uint64_t m_drought = 0; ///< samples missed since the last one that came
    uint64_t m_longestDrought = 0;
    bool m_isOutputEnabled = false;
    bool m_isPluggedIn = true;
    bool m_isDeaf = false;
    bool m_failsNextSend = false;
};

namespace simulation {
std::shared_ptr<SimulatedDevice> plugIn(const std::string& serialNumber);
void pullOut(const std::shared_ptr<SimulatedDevice>& device);
void pullOutAll();
std::vector<std::shared_ptr<SimulatedDevice>> pluggedIn();

/// Stops the simulation's clock; from now on it moves by `advance` only.
void holdTime();
void advance(std::chrono::microseconds time);
} // namespace simulation
} // namespace quarrix
