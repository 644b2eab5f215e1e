#include "quarrixsimulation.h"

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <fcntl.h>
#include <new>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>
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

std::shared_ptr<RingBuffer> RingBuffer::create(const std::string& file)
{
    const int descriptor = file.empty() ? -1 : open(file.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (descriptor >= 0 && ftruncate(descriptor, sizeof(RingBuffer)) != 0)
        throw std::bad_alloc();
    void* memory = mmap(nullptr, sizeof(RingBuffer), PROT_READ | PROT_WRITE,
        descriptor < 0 ? MAP_SHARED | MAP_ANONYMOUS : MAP_SHARED, descriptor, 0);
    if (descriptor >= 0)
        close(descriptor);
    if (memory == MAP_FAILED)
        throw std::bad_alloc();
    return {new (memory) RingBuffer, [](RingBuffer* ring) {
                munmap(ring, sizeof(RingBuffer));
            }};
}

void RingBuffer::append(const void* samples, unsigned count)
{
    const auto* bytes = static_cast<const char*>(samples);
    for (unsigned i = 0; i < count; i++) {
        uint64_t bits = 0;
        static_assert(sizeof bits == sizeof(ReceivedSample));
        std::memcpy(&bits, bytes + i * sizeof bits, sizeof bits);
        m_samples[(m_written + i) % m_samples.size()] = bits;
    }
    m_written += count;
}

uint64_t RingBuffer::due(Time now) const
{
    using Seconds = std::chrono::duration<double>;
    const Time from{Clock::duration(m_drainedUntil)};
    return uint64_t(std::max(Seconds(now - from).count() * rate + 1e-3, 0.0));
}

uint64_t RingBuffer::drain(Time now)
{
    using Seconds = std::chrono::duration<double>;
    const uint64_t wanted = due(now);
    const uint64_t used = std::min<uint64_t>(wanted, fill());
    m_drainedUntil += std::chrono::duration_cast<Clock::duration>(Seconds(double(wanted) / rate)).count();
    m_played += used;
    return wanted - used;
}

ReceivedSample RingBuffer::shown(Time now) const
{
    const uint64_t count = std::min(m_played + due(now), m_written.load());
    ReceivedSample sample;
    if (isOutputEnabled && count > 0) {
        const uint64_t bits = m_samples[(count - 1) % m_samples.size()];
        std::memcpy(static_cast<void*>(&sample), &bits, sizeof bits);
    }
    return sample;
}

static std::string fileFor(const std::string& serialNumber)
{
    const char* folder = std::getenv("QUARRIX_PROJECTORS");
    return folder ? std::string(folder) + "/" + serialNumber : std::string();
}

SimulatedDevice::SimulatedDevice(std::string serialNumber)
    : m_serialNumber(std::move(serialNumber))
    , m_ring(RingBuffer::create(fileFor(m_serialNumber)))
{
    m_ring->drain(now());
    m_received.reserve(2 * RememberedSamples);
}

bool SimulatedDevice::readSetup(Setup& setup)
{
    std::lock_guard lock(m_mutex);
    setup.serialNumber = m_serialNumber;
    setup.firmwareVersion = "1.0";
    setup.bulkPacketSampleCount = PacketSize;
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
    m_ring->clear();
    return m_isPluggedIn;
}

bool SimulatedDevice::setOutputEnabled(bool enabled)
{
    std::lock_guard lock(m_mutex);
    if (m_isDeaf)
        return false;
    drain();
    m_ring->isOutputEnabled = enabled && m_isPluggedIn;
    return m_isPluggedIn;
}

bool SimulatedDevice::setIldaRate(unsigned samplesPerSecond)
{
    std::lock_guard lock(m_mutex);
    if (!m_isPluggedIn || m_isDeaf || samplesPerSecond == 0 || samplesPerSecond > MaximumRate)
        return false;
    drain();
    m_ring->rate = samplesPerSecond;
    return true;
}

bool SimulatedDevice::sendSamples(const void* samples, unsigned count)
{
    std::unique_lock lock(m_mutex);
    if (const auto meanwhile = std::exchange(m_whileFailing, {})) {
        lock.unlock();
        meanwhile();
        lock.lock();
    }
    drain();
    const bool fails = std::exchange(m_failsNextSend, false);
    if (!m_isPluggedIn || m_isDeaf || fails || count > RingSize - m_ring->fill())
        return false;

    m_longestDrought = std::max(m_longestDrought, std::exchange(m_drought, 0));
    const auto* bytes = static_cast<const char*>(samples);
    for (unsigned sent = 0; sent < count; sent += PacketSize) {
        m_ring->append(bytes + sent * sizeof(ReceivedSample), std::min(PacketSize, count - sent));
        if (!isTimeHeld)
            std::this_thread::sleep_for(PacketTime);
    }
    if (m_received.size() + count > m_received.capacity())
        m_received.erase(m_received.begin(), m_received.end() - RememberedSamples);
    for (unsigned i = 0; i < count; i++) {
        ReceivedSample sample;
        std::memcpy(&sample, bytes + i * sizeof(sample), sizeof(sample));
        m_received.push_back(sample);
    }
    return true;
}

bool SimulatedDevice::readBufferFill(unsigned& samples)
{
    std::lock_guard lock(m_mutex);
    drain();
    samples = m_ring->fill();
    return m_isPluggedIn;
}

void SimulatedDevice::setPluggedIn(bool pluggedIn)
{
    std::lock_guard lock(m_mutex);
    m_isPluggedIn = pluggedIn;
    if (!pluggedIn)
        m_ring->isOutputEnabled = false;
}

void SimulatedDevice::failNextSend(std::function<void()> meanwhile)
{
    std::lock_guard lock(m_mutex);
    m_failsNextSend = true;
    m_whileFailing = std::move(meanwhile);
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

ReceivedSample SimulatedDevice::shown() const
{
    return m_ring->shown(now());
}

unsigned SimulatedDevice::underruns() const
{
    std::lock_guard lock(m_mutex);
    return m_underruns;
}

std::chrono::microseconds SimulatedDevice::takeLongestDrought()
{
    std::lock_guard lock(m_mutex);
    return std::chrono::microseconds(std::exchange(m_longestDrought, 0) * 1000000 / m_ring->rate);
}

void SimulatedDevice::drain()
{
    const bool wasFed = m_ring->fill() > 0;
    const uint64_t missed = m_ring->drain(now());
    if (!isOutputEnabled())
        return;
    m_drought += missed;
    if (missed > 0 && wasFed)
        m_underruns++;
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

void releaseTime()
{
    isTimeHeld = false;
}

void advance(std::chrono::microseconds time)
{
    heldTime = heldTime.load() + time;
}
} // namespace simulation
} // namespace quarrix
