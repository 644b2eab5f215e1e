#include "FilterColorPrism.h"

void FilterColorPrism::process(zqVertex&)
{
}
