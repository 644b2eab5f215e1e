#include "FilterStencil5.h"

void FilterStencil5::apply(zqVertex& point)
{
    if (isInside(point.x(), point.y()))
        onInside(point);
    else
        onOutside(point);
}
