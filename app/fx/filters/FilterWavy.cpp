#include "FilterWavy.h"

void FilterWavy::process(zqVertex&)
{
}
