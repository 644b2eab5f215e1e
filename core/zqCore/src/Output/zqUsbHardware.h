#pragma once

#include "quarrixlib.h"
#include "zqCompressedSample.h"
#include "zqHardware.h"
#include "zqPlaces.h"

#include <vector>

/// A laser controller on USB. Only the data thread talks to it. Its output is on while it is fed; whatever ends that
/// leaves it dark. Calls return false when the controller doesn't answer any more.
class zqUsbHardware : public zqHardware
{
    Q_OBJECT
public:
    static constexpr unsigned LargestRing = 768; ///< samples
    /// Each packet has a dark sample: smaller ones would leave no light, and larger ones more than nobody may see.
    static constexpr unsigned SmallestPacket = 8;
    static constexpr unsigned LargestPacket = 64;

    explicit zqUsbHardware(std::shared_ptr<quarrix::Device> device, QObject* parent = nullptr);

    /// The serial number.
    QString id() const override { return m_id; }
    bool isDevice(const std::shared_ptr<quarrix::Device>& device) const { return m_device == device; }
    /// A cable that slips makes another device of the same projector.
    bool isSameDevice(const zqUsbHardware& other) const { return m_device == other.m_device; }
    /// Whether it is attached, but hasn't told its serial number yet.
    bool isUnread() const { return m_id.isEmpty() && status() == NotReady; }

    /// Reads what the controller tells about itself and sets its rate; it starts dark.
    [[nodiscard]] bool setUp();
    /// Reads how full the ring buffer is; `fill` and `room` hold until something is sent.
    [[nodiscard]] bool updateFill() { return m_device->readBufferFill(m_fill); }
    unsigned fill() const { return m_fill; }
    unsigned room() const { return m_ringSize > m_fill ? m_ringSize - m_fill : 0; }

    /// Darkens the last sample of each packet: a program that is killed may leave any of them as the last one.
    [[nodiscard]] bool send(zqCompressedSample* samples, unsigned count);
    /// Holds the mirrors at the place of a sample, without light, as far as there is room.
    [[nodiscard]] bool sendDark(unsigned count, const zqCompressedSample& place);
    const zqCompressedSample& lastSample() const { return m_last; }
    /// Switches the output off, drops what waits and ends on a dark sample. Does nothing once that is confirmed.
    void goDark();

    /// @name Under the hardware manager's lock
    int place = zqPlaces::None;
    bool isLit = false; ///< the user has switched it on

private:
    enum class Output
    {
        Off,
        On,
        Unknown ///< the controller hasn't confirmed the last switch
    };

    std::shared_ptr<quarrix::Device> m_device;
    QString m_id;
    unsigned m_ringSize = LargestRing;
    unsigned m_packetSize = LargestPacket; ///< samples that USB delivers together
    unsigned m_fill = 0;
    Output m_output = Output::Off;
    zqCompressedSample m_last;
    std::vector<zqCompressedSample> m_dark;
};
