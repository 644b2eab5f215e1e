#include "FilterColorBeatPri.h"

void FilterColorBeatPri::process(zqVertex&)
{
}
