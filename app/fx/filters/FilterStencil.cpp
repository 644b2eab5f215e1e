#include "FilterStencil.h"

void FilterStencil::process(zqVertex&)
{
}
