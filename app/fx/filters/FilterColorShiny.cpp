#include "FilterColorShiny.h"

void FilterColorShiny::process(zqVertex&)
{
}
