#include "FilterCorners.h"

void FilterCorners::process(zqVertex&)
{
}
