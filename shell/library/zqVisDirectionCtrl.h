#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

#include <atomic>

/// Which way the animations of a group play. Players read it from their frame timers, on any thread.
class zqVisDirectionCtrl : public zqPropertyObject
{
    Q_OBJECT
    /// Whether the group has content for which the user may choose.
    ZQ_READONLY_PROPERTY(bool, isActive, false)
    Q_PROPERTY(int direction READ get_direction NOTIFY directionChanged)
public:
    enum Direction
    {
        Right = 0, ///< forwards, over and over
        Left = 1, ///< backwards
        LeftRight = 2 ///< to the end and back to the start
    };
    Q_ENUM(Direction)

    static void registerMetaTypes();

    using zqPropertyObject::zqPropertyObject;

public slots:
    /// The next direction round the circle.
    void next();
    void reset();
    int get_direction() const { return m_direction; }

signals:
    void directionChanged(int direction);

private:
    std::atomic<int> m_direction{Right};
};
