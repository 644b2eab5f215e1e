#include "Filter3dSeaCreature.h"

void Filter3dSeaCreature::process(zqVertex&)
{
}
