#pragma once

#include "zqAbstractHardwareManager.h"
#include "zqElapsedClock.h"
#include "zqPlaces.h"

#include <atomic>
#include <mutex>

namespace quarrix {
class Device;
}
class zqFilterManager;
class zqUsbHardware;

/// The controllers on USB. The data thread looks for them, feeds them and drops those that fail. The laser's switch
/// lights those that are connected then: a projector that comes later stays dark, unless only its cable has slipped.
class zqUsbHardwareManager : public zqAbstractHardwareManager
{
    Q_OBJECT
public:
    using Devices = zqPlaces::Devices;
    using Clock = zqElapsedClock;

    /// A lit projector that is back within this time goes on.
    static constexpr std::chrono::seconds LongestSlip{10};
    /// No cable that has slipped, and no hub, is back sooner.
    static constexpr std::chrono::milliseconds ShortestSlip{200};

    explicit zqUsbHardwareManager(zqFilterManager* filters, QObject* parent = nullptr);

    /// @name Any thread
    int deviceCount() const override;
    zqHardwareList devices() const override;
    /// The data thread lights them, after a look at which ones are connected.
    void setConnectedDevicesActive(bool active) override;
    void setExplicitActiveDevice(int place) override;
    /// Whether the others rest beside Laser 1, from the next light on.
    void setOnlyFirst(bool isOnlyFirst) { m_isOnlyFirst = isOnlyFirst; }
    bool hasActiveDevices() const;
    /// Whether a projector stands there.
    bool isTaken(int place) const;
    /// Whether the laser is on for any projector here, be it one whose cable has slipped.
    bool isOn() const;
    /// Whether a lit projector is dark only because another place is shown, be it that its cable has slipped.
    bool isAnyResting() const;
    /// The projector of the first place and the next one of the second change places. In the dark only.
    void swapPlaces();
    /// Answers `firstWanted` with an index in its list, or None; false when a projector has come or gone since. In the
    /// dark only.
    bool setFirst(int index);

    /// @name Data thread
    Devices controllers() const;
    /// Those that get frames now: the active ones, or those of the explicit place alone.
    Devices receivers() const;
    /// Whether the user has switched it on, be it that it rests.
    bool isLit(const zqUsbHardware& device) const;
    /// The time that holds until the next call.
    void setTime(Clock::time_point now);
    /// Finds controllers that came or went since the last time, and tries the dropped ones again.
    void poll(bool isRetrying = true);
    /// Whether the user has switched the laser on and no projector is lit yet.
    bool isSwitchingOn() const;
    void lightConnected();
    /// Whether a lit projector has gone that may still come back.
    bool isOneMissing() const;
    /// After a failed call.
    void drop(const std::shared_ptr<zqUsbHardware>& device);
    /// Tells the dropped controllers again that haven't confirmed that they are dark.
    void darkenDropped();

signals:
    /// No projector is lit any more, and none will be before the laser is switched on again.
    void wentDark();
    /// No projector shines before the user has said which of these stands at the first place: see `setFirst`. In
    /// the order in which they were plugged in; those whose serial number doesn't tell them apart have an empty one.
    void firstWanted(const QStringList& serialNumbers);
    /// A projector has come while others shine, and stays dark until the laser is switched on again.
    void cameTooLate();

private:
    /// A lit projector that has gone.
    struct Missing
    {
        std::shared_ptr<zqUsbHardware> device;
        Clock::time_point until; ///< it may come back
        Devices others; ///< were attached when it went: none of them is this one
    };

    /// @name Under the lock
    void update();
    void takeBack(const Devices& arrived);
    Devices leave(const Devices& known, const Devices& before, bool mayBeBack);
    bool isAnyLit() const;
    bool rests(const zqUsbHardware& device) const;

    zqFilterManager* m_filters = nullptr;
    mutable std::mutex m_mutex;
    Devices m_attached; ///< in the order in which they were plugged in; changed by the data thread only
    Devices m_devices; ///< those of them that could be set up
    zqPlaces m_places;
    std::vector<Missing> m_missing;
    int m_explicitPlace = zqPlaces::None; ///< those at other places rest
    int m_onlyPlace = zqPlaces::None; ///< the same, while there is no explicit one
    std::atomic<bool> m_isOnlyFirst{false};
    bool m_isSwitchingOn = false;
    std::atomic<bool> m_hasMoved{false}; ///< the user gave projectors other places, since the last look
    Clock::time_point m_now; ///< data thread only
    Clock::time_point m_setAt = Clock::now(); ///< when that was, by a clock that no test moves; data thread only
};
