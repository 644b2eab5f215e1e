#include "FilterRipple.h"

QString FilterRipple::name() const
{
    switch (m_kind) {
    case 0:
        return tr("Gong A");
    case 1:
        return tr("Gong B");
    case 2:
        return tr("Ripple A");
    default:
        return tr("Ripple B");
    }
}

void FilterRipple::process(zqVertex&)
{
}
