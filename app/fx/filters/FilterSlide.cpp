#include "FilterSlide.h"

void FilterSlide::process(zqVertex&)
{
}
