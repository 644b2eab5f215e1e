#include "FilterLowPower.h"

void FilterLowPower::process(zqVertex&)
{
}
