#include "FilterMirage.h"

QString FilterMirage::name() const
{
    if (m_isColoured)
        return tr("Color Plasma");
    switch (m_kind) {
    case 1:
        return tr("Mirage 1");
    case 2:
        return tr("Mirage");
    case 3:
        return tr("Mirage 3");
    default:
        return tr("Mirage 0");
    }
}

void FilterMirage::process(zqVertex&)
{
}
