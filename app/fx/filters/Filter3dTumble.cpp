#include "Filter3dTumble.h"

void Filter3dTumble::process(zqVertex&)
{
}
