#include "FilterDiffract.h"

void FilterDiffract::process(zqVertex&)
{
}
