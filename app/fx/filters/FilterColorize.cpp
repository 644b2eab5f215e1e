#include "FilterColorize.h"

void FilterColorize::process(zqVertex&)
{
}
