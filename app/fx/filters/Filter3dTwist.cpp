#include "Filter3dTwist.h"

void Filter3dTwist::process(zqVertex&)
{
}

void Filter3dTwist2::process(zqVertex&)
{
}
