#include "FilterSpiral.h"

void FilterSpiral::process(zqVertex&)
{
}
