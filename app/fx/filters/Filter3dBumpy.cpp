#include "Filter3dBumpy.h"

void Filter3dBumpy::process(zqVertex&)
{
}
