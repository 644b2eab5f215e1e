#include "zqHotkeyManager.h"

zqHotkeyManager::zqHotkeyManager(QObject* parent)
    : zqAbstractHotkeyManager({}, parent)
{
}
