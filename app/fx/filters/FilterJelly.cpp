#include "FilterJelly.h"

void FilterJelly::process(zqVertex&)
{
}
