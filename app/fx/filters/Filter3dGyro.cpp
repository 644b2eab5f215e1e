#include "Filter3dGyro.h"

void Filter3dGyro::process(zqVertex&)
{
}
