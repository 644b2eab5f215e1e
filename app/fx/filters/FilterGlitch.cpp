#include "FilterGlitch.h"

void FilterGlitch::process(zqVertex&)
{
}
