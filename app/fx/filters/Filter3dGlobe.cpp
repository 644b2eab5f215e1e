#include "Filter3dGlobe.h"

void Filter3dGlobe::process(zqVertex&)
{
}
