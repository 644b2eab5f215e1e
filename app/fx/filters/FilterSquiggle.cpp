#include "FilterSquiggle.h"

void FilterSquiggle::process(zqVertex&)
{
}
