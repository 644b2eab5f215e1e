#include "FilterSquares.h"

void FilterSquares::process(zqVertex&)
{
}
