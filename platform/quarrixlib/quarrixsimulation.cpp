#include "quarrixsimulation.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <utility>

namespace quarrix {

using Clock = std::chrono::steady_clock;

namespace {
std::atomic<bool> isTimeHeld{false};
std::atomic<Clock::duration> heldTime{Clock::duration::zero()};

Clock::time_point now()
{
    return isTimeHeld ? Clock::time_point(heldTime.load()) : Clock::now();
}

class SimulatedManager : public DeviceManager
{
public:
    SimulatedManager()
    {
        const char* count = std::getenv("QUARRIX_CONTROLLERS");
        for (int i = 0; i < (count ? std::atoi(count) : 1); i++)
            add("SIM-" + std::to_string(i + 1));
    }

    std::vector<std::shared_ptr<Device>> devices() override
    {
        std::lock_guard lock(m_mutex);
        return {m_devices.begin(), m_devices.end()};
    }

    std::shared_ptr<SimulatedDevice> add(const std::string& serialNumber)
    {
        std::lock_guard lock(m_mutex);
        m_devices.push_back(std::make_shared<SimulatedDevice>(serialNumber));
        return m_devices.back();
    }

    void remove(const std::shared_ptr<SimulatedDevice>& device)
    {
        std::lock_guard lock(m_mutex);
        device->setPluggedIn(false);
        m_devices.erase(std::remove(m_devices.begin(), m_devices.end(), device), m_devices.end());
    }

    std::vector<std::shared_ptr<SimulatedDevice>> all() const
    {
        std::lock_guard lock(m_mutex);
        return m_devices;
    }

private:
    mutable std::mutex m_mutex;
    std::vector<std::shared_ptr<SimulatedDevice>> m_devices;
};

SimulatedManager& simulatedManager()
{
    static SimulatedManager manager;
    return manager;
}
} // namespace

DeviceManager& deviceManager()
{
    return simulatedManager();
}

SimulatedDevice::SimulatedDevice(std::string serialNumber)
    : m_serialNumber(std::move(serialNumber))
    , m_drainedUntil(now())
{
}

bool SimulatedDevice::readSetup(Setup& setup)
{
    std::lock_guard lock(m_mutex);
    setup.serialNumber = m_serialNumber;
    setup.firmwareVersion = "1.0";
    setup.bulkPacketSampleCount = 64;
    setup.maximumIldaRate = MaximumRate;
    setup.ringBufferEmptySampleCount = RingSize;
    return m_isPluggedIn;
}

bool SimulatedDevice::clearRingBuffer()
{
    std::lock_guard lock(m_mutex);
    if (m_isDeaf)
        return false;
    drain();
    m_fill = 0;
    return m_isPluggedIn;
}

bool SimulatedDevice::setOutputEnabled(bool enabled)
{
    std::lock_guard lock(m_mutex);
    if (m_isDeaf)
        return false;
    drain();
    m_isOutputEnabled = enabled && m_isPluggedIn;
    return m_isPluggedIn;
}

bool SimulatedDevice::setIldaRate(unsigned samplesPerSecond)
{
    std::lock_guard lock(m_mutex);
    if (!m_isPluggedIn || m_isDeaf || samplesPerSecond == 0 || samplesPerSecond > MaximumRate)
        return false;
    drain();
    m_rate = samplesPerSecond;
    return true;
}

bool SimulatedDevice::sendSamples(const void* samples, unsigned count)
{
    std::lock_guard lock(m_mutex);
    drain();
    const bool fails = std::exchange(m_failsNextSend, false);
    if (!m_isPluggedIn || m_isDeaf || fails || count > RingSize - m_fill)
        return false;

    m_fill += count;
    m_longestDrought = std::max(m_longestDrought, std::exchange(m_drought, 0));
    const auto* bytes = static_cast<const char*>(samples);
    for (unsigned i = 0; i < count; i++) {
        ReceivedSample sample;
        std::memcpy(&sample, bytes + i * sizeof(sample), sizeof(sample));
        m_received.push_back(sample);
    }
    if (m_received.size() > RememberedSamples)
        m_received.erase(m_received.begin(), m_received.end() - RememberedSamples);
    return true;
}

bool SimulatedDevice::readBufferFill(unsigned& samples)
{
    std::lock_guard lock(m_mutex);
    drain();
    samples = m_fill;
    return m_isPluggedIn;
}

void SimulatedDevice::setPluggedIn(bool pluggedIn)
{
    std::lock_guard lock(m_mutex);
    m_isPluggedIn = pluggedIn;
    m_isOutputEnabled = m_isOutputEnabled && pluggedIn;
}

void SimulatedDevice::failNextSend()
{
    std::lock_guard lock(m_mutex);
    m_failsNextSend = true;
}

void SimulatedDevice::setDeaf(bool deaf)
{
    std::lock_guard lock(m_mutex);
    m_isDeaf = deaf;
}

std::vector<ReceivedSample> SimulatedDevice::received(size_t most) const
{
    std::lock_guard lock(m_mutex);
    return {m_received.end() - long(std::min(most, m_received.size())), m_received.end()};
}

bool SimulatedDevice::isOutputEnabled() const
{
    std::lock_guard lock(m_mutex);
    return m_isOutputEnabled;
}

unsigned SimulatedDevice::ildaRate() const
{
    std::lock_guard lock(m_mutex);
    return m_rate;
}

unsigned SimulatedDevice::underruns() const
{
    std::lock_guard lock(m_mutex);
    return m_underruns;
}

std::chrono::microseconds SimulatedDevice::takeLongestDrought()
{
    std::lock_guard lock(m_mutex);
    return std::chrono::microseconds(std::exchange(m_longestDrought, 0) * 1000000 / m_rate);
}

/// Takes out what the mirrors used since the last call.
void SimulatedDevice::drain()
{
    using Seconds = std::chrono::duration<double>;
    const auto used = static_cast<uint64_t>(Seconds(now() - m_drainedUntil).count() * m_rate + 1e-3);
    m_drainedUntil += std::chrono::duration_cast<Clock::duration>(Seconds(double(used) / m_rate));
    if (used > m_fill && m_fill > 0 && m_isOutputEnabled)
        m_underruns++;
    if (m_isOutputEnabled)
        m_drought += used - std::min<uint64_t>(used, m_fill);
    m_fill -= unsigned(std::min<uint64_t>(used, m_fill));
}

namespace simulation {

std::shared_ptr<SimulatedDevice> plugIn(const std::string& serialNumber)
{
    return simulatedManager().add(serialNumber);
}

void pullOut(const std::shared_ptr<SimulatedDevice>& device)
{
    simulatedManager().remove(device);
}

void pullOutAll()
{
    for (const auto& device : simulatedManager().all())
        pullOut(device);
}

std::vector<std::shared_ptr<SimulatedDevice>> pluggedIn()
{
    return simulatedManager().all();
}

void holdTime()
{
    heldTime = Clock::now().time_since_epoch();
    isTimeHeld = true;
}

void advance(std::chrono::microseconds time)
{
    heldTime = heldTime.load() + time;
}
} // namespace simulation
} // namespace quarrix
