#pragma once

#include "zqSafeOutput.h"

#include <QObject>
#include <QString>

#include <atomic>
#include <utility>

class zqHardwareFilter;

/// One output device.
class zqHardware : public QObject
{
    Q_OBJECT
public:
    enum Status
    {
        NotReady = 0,
        Ready = 1,
        Failed = 2
    };
    Q_ENUM(Status)

    explicit zqHardware(QObject* parent = nullptr);

    virtual QString id() const = 0;

    Status status() const { return m_status; }
    void setStatus(Status status);
    /// Whether the device takes part in output.
    bool isActive() const { return m_isActive; }
    virtual void setActive(bool active) { m_isActive = active; }

    /// The correction chain; none for devices that are sent the plain frame.
    zqHardwareFilter* filter() const { return m_filter; }
    void setFilter(zqHardwareFilter* filter) { m_filter = filter; }

    /// What it was sent before by this chain; a new one whenever it comes to another, or to none. Task thread only.
    zqSafeOutput& safeOutput(const zqHardwareFilter* chain)
    {
        if (std::exchange(m_safeChain, chain) != chain)
            m_safeOutput = {};
        return m_safeOutput;
    }

signals:
    void statusChanged(int status);

private:
    std::atomic<Status> m_status{NotReady};
    std::atomic<bool> m_isActive{false};
    std::atomic<zqHardwareFilter*> m_filter{nullptr};
    const zqHardwareFilter* m_safeChain = nullptr;
    zqSafeOutput m_safeOutput;
};
