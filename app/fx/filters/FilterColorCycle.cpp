#include "FilterColorCycle.h"

void FilterColorCycle::process(zqVertex&)
{
}
