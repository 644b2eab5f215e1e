#include "FilterPixelate.h"

void FilterPixelate::process(zqVertex&)
{
}
