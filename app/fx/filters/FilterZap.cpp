#include "FilterZap.h"

void FilterZap::process(zqVertex&)
{
}
