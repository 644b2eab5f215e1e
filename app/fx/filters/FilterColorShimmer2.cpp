#include "FilterColorShimmer2.h"

void FilterColorShimmer2::process(zqVertex&)
{
}
