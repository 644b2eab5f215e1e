#include "FilterCross.h"

void FilterCross::process(zqVertex&)
{
}
