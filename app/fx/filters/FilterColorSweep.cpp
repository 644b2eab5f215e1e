#include "FilterColorSweep.h"

void FilterColorSweepA::process(zqVertex&)
{
}

void FilterColorSweepB::process(zqVertex&)
{
}
