#include "Filter3dSpin.h"

void Filter3dSpin::process(zqVertex&)
{
}
