#include "zqAbstractRenderer.h"

#include <QDebug>

void zqAbstractRenderer::setRate(int rate)
{
    if (rate != 20000 && rate != zqPointRate) {
        qWarning() << "Wrong rate value " << rate;
        return;
    }
    m_rate = rate;
}
