#include "FilterWater.h"

void FilterWater::process(zqVertex&)
{
}
