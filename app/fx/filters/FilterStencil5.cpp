#include "FilterStencil5.h"

void FilterStencil5::process(zqVertex&)
{
}
