#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

/// One value with a standard and one without.
class StoredClock : public zqStoredObject
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, speed, 30, 0, 100)
    ZQ_PROPERTY(bool, isShown, true)
public:
    StoredClock()
    {
        store("speed", "clock/speed", 50, [this] { appliedSpeed = m_speed; });
        store("isShown", "clock/isShown");
        restoreStored();
    }
    void reset() { restoreStored(true); }

    int appliedSpeed = -1;
};
