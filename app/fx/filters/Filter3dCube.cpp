#include "Filter3dCube.h"

void Filter3dCube::process(zqVertex&)
{
}
