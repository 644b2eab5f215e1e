#include "zqLock.h"

#include "zqLockVisualizer.h"

zqLock::zqLock(QObject* parent)
    : zqAbstractGame("lock", tr("Lock"), std::make_unique<zqLockVisualizer>(),
        {{Qt::Key_Space, zqGamepad::B, tr("Space"), tr("Lock/Unlock")}}, parent)
{
}
