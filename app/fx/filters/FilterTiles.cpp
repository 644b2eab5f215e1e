#include "FilterTiles.h"

void FilterTiles1::process(zqVertex&)
{
}

void FilterTiles2::process(zqVertex&)
{
}

void FilterTiles3::process(zqVertex&)
{
}

void FilterTiles4::process(zqVertex&)
{
}

void FilterTiles5::process(zqVertex&)
{
}
