#include "FilterZoom.h"

void FilterZoom::process(zqVertex&)
{
}
