#include "FilterFishEye.h"

void FilterFishEye::process(zqVertex&)
{
}
