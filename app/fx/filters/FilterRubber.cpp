#include "FilterRubber.h"

void FilterRubber::process(zqVertex&)
{
}
