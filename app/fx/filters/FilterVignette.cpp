#include "FilterVignette.h"

void FilterVignette::process(zqVertex&)
{
}
