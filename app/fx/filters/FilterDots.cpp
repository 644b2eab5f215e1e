#include "FilterDots.h"

void FilterDots::process(zqVertex&)
{
}

void FilterDotsBright::process(zqVertex&)
{
}

void FilterDotsColor::process(zqVertex&)
{
}

void FilterDots2::process(zqVertex&)
{
}
