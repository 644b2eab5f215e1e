#pragma once

#include "quarrixlib.h"

#include <array>
#include <atomic>
#include <chrono>
#include <functional>
#include <mutex>
#include <vector>

/// Simulated controllers behind the same interface as real ones. A program finds as many as the variable
/// QUARRIX_CONTROLLERS says, one when it is not set; tests plug them in and pull them out.
///
/// The projectors outlive the program, as real ones do: their ring buffers lie in memory that processes forked later
/// share, or in the folder QUARRIX_PROJECTORS, one file for each serial number.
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

/// The ring buffer that the mirrors follow, whether anybody feeds it or not.
class RingBuffer
{
public:
    using Time = std::chrono::steady_clock::time_point;

    static constexpr unsigned Size = 768; ///< samples

    /// Shared with processes forked later, and with those that open the same file.
    static std::shared_ptr<RingBuffer> create(const std::string& file = {});

    void append(const void* samples, unsigned count);
    void clear() { m_written = m_played.load(); }
    unsigned fill() const { return unsigned(m_written - m_played); }
    /// Takes out what the mirrors used since the last call; returns how many samples they missed.
    uint64_t drain(Time now);
    /// What is to be seen: a projector that has run dry holds its last sample.
    ReceivedSample shown(Time now) const;

    std::atomic<unsigned> rate{30000}; ///< samples a second
    std::atomic<bool> isOutputEnabled{false};

private:
    uint64_t due(Time now) const;

    std::atomic<uint64_t> m_written{0}; ///< samples since the beginning
    std::atomic<uint64_t> m_played{0};
    std::atomic<Time::rep> m_drainedUntil{0};
    std::array<std::atomic<uint64_t>, Size + 1> m_samples{}; ///< the one that is shown beside a full buffer
};

class SimulatedDevice : public Device
{
public:
    static constexpr unsigned RingSize = RingBuffer::Size;
    static constexpr unsigned MaximumRate = 30000; ///< samples a second
    /// Of a program that is killed, the system delivers only the packets that are under way.
    static constexpr unsigned PacketSize = 64; ///< samples
    static constexpr std::chrono::microseconds PacketTime{450};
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
    /// `meanwhile`: until the call returns.
    void failNextSend(std::function<void()> meanwhile = {});
    /// A deaf controller goes on with what it has; calls that would change it fail.
    void setDeaf(bool deaf);

    /// @name What a test sees of it
    /// The newest samples, oldest first; ten seconds are remembered.
    std::vector<ReceivedSample> received(size_t most = RememberedSamples) const;
    bool isOutputEnabled() const { return m_ring->isOutputEnabled; }
    unsigned ildaRate() const { return m_ring->rate; }
    /// The light on the wall, also after the process that fed the projector has ended.
    ReceivedSample shown() const;
    /// How often the ring buffer ran dry while the output was on.
    unsigned underruns() const;
    /// The longest time that the output was on without a sample, of those that have ended since the last call.
    std::chrono::microseconds takeLongestDrought();

private:
    void drain();

    const std::string m_serialNumber;
    mutable std::mutex m_mutex;
    const std::shared_ptr<RingBuffer> m_ring;
    std::vector<ReceivedSample> m_received; ///< has its memory from the start: who sends must not wait for the heap
    unsigned m_underruns = 0;
    uint64_t m_drought = 0; ///< samples missed since the last one that came
    uint64_t m_longestDrought = 0;
    bool m_isPluggedIn = true;
    bool m_isDeaf = false;
    bool m_failsNextSend = false;
    std::function<void()> m_whileFailing;
};

namespace simulation {
std::shared_ptr<SimulatedDevice> plugIn(const std::string& serialNumber);
void pullOut(const std::shared_ptr<SimulatedDevice>& device);
void pullOutAll();
std::vector<std::shared_ptr<SimulatedDevice>> pluggedIn();

/// Stops the simulation's clock; from now on it moves by `advance` only, until it is released.
void holdTime();
void releaseTime();
void advance(std::chrono::microseconds time);
} // namespace simulation
} // namespace quarrix
