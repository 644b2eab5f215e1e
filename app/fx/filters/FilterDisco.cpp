#include "FilterDisco.h"

void FilterDisco::process(zqVertex&)
{
}
