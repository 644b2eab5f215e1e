#include "Filter3dColumn.h"

void Filter3dColumn::process(zqVertex&)
{
}
