#include "FilterZig.h"

void FilterZig::process(zqVertex&)
{
}
