#include "FilterLens.h"

void FilterLens::process(zqVertex&)
{
}
