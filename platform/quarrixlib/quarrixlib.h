#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

/// The USB laser controllers: what is attached, and how to feed it.
namespace quarrix {

/// What a controller tells about itself.
struct Setup
{
    std::string serialNumber;
    std::string firmwareVersion;
    unsigned bulkPacketSampleCount = 0;
    unsigned maximumIldaRate = 0; ///< samples a second
    unsigned dacMinimum = 0;
    unsigned dacMaximum = 4095;
    unsigned ringBufferEmptySampleCount = 0; ///< room of the empty ring buffer
};

/// One attached controller. Every call returns false when it is gone or doesn't answer, and while another program has
/// it, as that of a second user: both would draw with one beam, and neither could end the other's light.
class Device
{
public:
    virtual ~Device() = default;

    [[nodiscard]] virtual bool readSetup(Setup& setup) = 0;
    [[nodiscard]] virtual bool clearRingBuffer() = 0;
    [[nodiscard]] virtual bool setOutputEnabled(bool enabled) = 0;
    [[nodiscard]] virtual bool setIldaRate(unsigned samplesPerSecond) = 0;
    /// Samples of 8 bytes each; at most the room that the ring buffer has.
    [[nodiscard]] virtual bool sendSamples(const void* samples, unsigned count) = 0;
    [[nodiscard]] virtual bool readBufferFill(unsigned& samples) = 0;
};

class DeviceManager
{
public:
    virtual ~DeviceManager() = default;

    /// The controllers attached right now, in the order they were plugged in. A controller keeps its object.
    virtual std::vector<std::shared_ptr<Device>> devices() = 0;
    /// False for one that stands in for the maker's library, and never finds any.
    virtual bool canFindDevices() const { return true; }
};

/// The one manager of the process.
DeviceManager& deviceManager();
} // namespace quarrix
