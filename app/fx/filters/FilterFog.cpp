#include "FilterFog.h"

void FilterFog::process(zqVertex&)
{
}
