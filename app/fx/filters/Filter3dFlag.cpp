#include "Filter3dFlag.h"

void Filter3dFlag::process(zqVertex&)
{
}
