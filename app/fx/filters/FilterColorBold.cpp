#include "FilterColorBold.h"

void FilterColorBold::process(zqVertex&)
{
}
