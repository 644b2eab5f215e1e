#pragma once

#include "zqAbstractHardwareManager.h"

#include <QSet>
#include <QStringList>

#include <mutex>

class zqFilterManager;
class zqUsbHardware;

/// The controllers on USB. The data thread looks for them, feeds them and drops those that fail.
class zqUsbHardwareManager : public zqAbstractHardwareManager
{
    Q_OBJECT
public:
    using Devices = std::vector<std::shared_ptr<zqUsbHardware>>;

    explicit zqUsbHardwareManager(zqFilterManager* filters, QObject* parent = nullptr);

    /// @name Any thread
    int deviceCount() const override;
    zqHardwareList devices() const override;
    /// Holds for controllers that are found later as well: a projector that was unplugged comes back into the show.
    void setConnectedDevicesActive(bool active) override;
    void setExplicitActiveDevice(int index) override;
    bool hasActiveDevices() const;
    /// Whether a controller has gone since the laser was switched on.
    bool isOneMissing() const;

    /// @name Data thread
    Devices controllers() const;
    /// Those that get frames now: the active ones, or the explicit one alone.
    Devices receivers() const;
    /// Finds controllers that came or went since the last time.
    void poll();
    /// After a failed call.
    void drop(const std::shared_ptr<zqUsbHardware>& device);
    /// Tells the dropped controllers again that haven't confirmed that they are dark.
    void darkenDropped();

private:
    /// All take part while the laser is on, or the explicit one alone: of its frames, none must wait for the others.
    void updateActive();
    void sortBySeniority(Devices& devices);
    void remember(const QString& serialNumber, QStringList& list, const QString& key);
    void assignFilters();

    zqFilterManager* m_filters = nullptr;
    mutable std::mutex m_mutex;
    Devices m_devices;
    Devices m_dropped; ///< attached, but not set up anew yet; data thread only
    QStringList m_seen; ///< serial numbers in the order of their first arrival; data thread only
    QStringList m_seconds; ///< serial numbers of those that ever stood behind another
    QSet<QString> m_lit; ///< serial numbers since the laser was switched on
    QSet<QString> m_litAsFirst; ///< those of them that stood first
    int m_explicitDevice = -1;
    bool m_isActive = false;
};
