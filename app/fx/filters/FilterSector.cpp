#include "FilterSector.h"

void FilterSector::process(zqVertex&)
{
}
