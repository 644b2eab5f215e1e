#pragma once

#include "zqProperty.h"
#include "zqPropertyObject.h"

/// One property of each kind.
class TunableObject : public zqPropertyObject
{
    Q_OBJECT
    ZQ_RANGE_PROPERTY(float, size, 1, 0.5f, 5)
    ZQ_PROPERTY(float, plain, 0)
    ZQ_READONLY_PROPERTY(int, count, 7)
};
