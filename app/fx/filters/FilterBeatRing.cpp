#include "FilterBeatRing.h"

void FilterBeatRing::process(zqVertex&)
{
}
