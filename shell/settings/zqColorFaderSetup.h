#pragma once

#include "zqProperty.h"
#include "zqStoredObject.h"

/// Levels of the three colours in per cent, over the whole output.
class zqColorFaderSetup : public zqStoredObject
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(int, rValue, 100, 0, 100)
    ZQ_RANGE_PROPERTY(int, gValue, 100, 0, 100)
    ZQ_RANGE_PROPERTY(int, bValue, 100, 0, 100)
public:
    explicit zqColorFaderSetup(QObject* parent);

public slots:
    void restore(bool isReset = false) { restoreStored(isReset); }
};
