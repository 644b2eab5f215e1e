#include "zqAbstractRenderer.h"

#include <QDebug>

void zqAbstractRenderer::setRate(int rate)
{
    if (rate != zqSlowPointRate && rate != zqPointRate) {
        qWarning() << "Wrong rate value " << rate;
        return;
    }
    m_rate = rate;
}
