#include "FilterTelescope.h"

void FilterTelescope::process(zqVertex&)
{
}
