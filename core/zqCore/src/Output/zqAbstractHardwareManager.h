#pragma once

#include <QObject>

#include <memory>
#include <vector>

class zqHardware;

/// The devices of one family at one moment; each lives on while somebody still sends to it.
using zqHardwareList = std::vector<std::shared_ptr<zqHardware>>;

/// Base of a device family.
class zqAbstractHardwareManager : public QObject
{
    Q_OBJECT
public:
    explicit zqAbstractHardwareManager(QObject* parent = nullptr)
        : QObject(parent)
    {
    }

    virtual int deviceCount() const = 0;
    /// A copy, from any thread.
    virtual zqHardwareList devices() const = 0;
    /// True lights the devices that are connected now, false all.
    virtual void setConnectedDevicesActive(bool active) = 0;
    /// Frames go to the projectors at this place only; to all when there is none.
    virtual void setExplicitActiveDevice(int /*place*/) { }

signals:
    void deviceCountChanged(int count);
};
