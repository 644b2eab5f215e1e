#pragma once

#include <QObject>

/// Base of an output loop that drains a frame buffer.
class zqAbstractDataWorker : public QObject
{
    Q_OBJECT
public:
    explicit zqAbstractDataWorker(QObject* parent = nullptr)
        : QObject(parent)
    {
    }

    /// Whether the laser is on.
    virtual bool isActiveTransfer() const = 0;
    virtual bool hasActiveDevices() const = 0;
    /// Whether the loop runs at all.
    virtual void setActive(bool active) = 0;
    virtual void setActiveTransfer(bool active) = 0;

signals:
    void isActiveTransferChanged(bool active);
    /// For long nobody could switch the laser off, as the machine slept or the window hung: it is dark from now on.
    void awoke();
};
