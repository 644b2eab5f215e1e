#include "FilterLowPower.h"

void FilterLowPower::process(zqVertex& point)
{
    point.r() *= factor;
    point.g() *= factor;
    point.b() *= factor;
}
