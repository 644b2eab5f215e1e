#include "FilterCircularize.h"

QString FilterCircularize::name() const
{
    switch (m_kind) {
    case 0:
        return tr("Warp Circle");
    case 1:
        return tr("Warp Square");
    case 2:
        return tr("Warp Clover");
    case 3:
        return tr("Warp Diamond");
    case 4:
        return tr("Warp Orbital");
    default:
        return tr("Warp Bubble");
    }
}

void FilterCircularize::process(zqVertex&)
{
}
