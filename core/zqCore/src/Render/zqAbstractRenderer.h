#pragma once

#include "zqPointRate.h"

/// Holds the point rate that frames are sized for.
class zqAbstractRenderer
{
public:
    virtual ~zqAbstractRenderer() = default;

    /// Points a second: `zqPointRate` unless set to `zqSlowPointRate`.
    int rate() const { return m_rate; }
    /// Accepts these two; anything else is refused with a warning.
    void setRate(int rate);

private:
    int m_rate = zqPointRate;
};
