#pragma once

#include "zqTimeSource.h"

/// The time of all clocks and timers stands still, unless the test moves it.
struct FakeTime
{
    FakeTime()
    {
        zqTimeSource::replace([this] { return ms; });
    }
    ~FakeTime() { zqTimeSource::replace({}); }

    qint64 ms = 1000000;
};
