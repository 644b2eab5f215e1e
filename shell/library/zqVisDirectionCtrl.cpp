#include "zqVisDirectionCtrl.h"

#include <qqml.h>

void zqVisDirectionCtrl::registerMetaTypes()
{
    qmlRegisterUncreatableType<zqVisDirectionCtrl>(
        "Corvane", 1, 0, "ZqVisDirection", "ZqVisDirection enum can't be created");
}

void zqVisDirectionCtrl::next()
{
    m_direction = (m_direction + 1) % (LeftRight + 1);
    emit directionChanged(m_direction);
}

void zqVisDirectionCtrl::reset()
{
    if (m_direction.exchange(Right) != Right)
        emit directionChanged(Right);
}
