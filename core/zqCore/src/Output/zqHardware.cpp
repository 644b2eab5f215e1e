#include "zqHardware.h"

zqHardware::zqHardware(QObject* parent)
    : QObject(parent)
{
}

void zqHardware::setStatus(Status status)
{
    if (m_status.exchange(status) != status)
        emit statusChanged(status);
}
