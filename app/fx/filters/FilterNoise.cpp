#include "FilterNoise.h"

void FilterNoise::process(zqVertex&)
{
}
