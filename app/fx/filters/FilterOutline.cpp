#include "FilterOutline.h"

void FilterOutline::process(zqVertex&)
{
}
