#include "Filter3dFlip.h"

void Filter3dFlip::process(zqVertex&)
{
}
