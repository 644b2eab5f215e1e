#pragma once

#include "zqPointRate.h"

/// Holds the point rate that frames are sized for.
class zqAbstractRenderer
{
public:
    virtual ~zqAbstractRenderer() = default;

    /// Points a second, 30000 unless set to 20000.
    int rate() const { return m_rate; }
    /// Accepts 20000 and 30000; anything else is refused with a warning.
    void setRate(int rate);

private:
    int m_rate = zqPointRate;
};
