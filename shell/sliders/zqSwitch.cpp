#include "zqSwitch.h"

#include <qqml.h>

void zqSwitch::registerMetaTypes()
{
    qmlRegisterType<zqSwitch>("Corvane", 1, 0, "ZqSwitchObj");
}

zqSwitch* zqSwitch::init(QObject* control)
{
    bind(control);
    return this;
}
