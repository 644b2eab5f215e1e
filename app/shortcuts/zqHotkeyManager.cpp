#include "zqHotkeyManager.h"

#include "zqMediaFile.h"
#include "zqShortcutManager.h"

/// The ids of visualizers that come from files hold the path.
static QString visualizerName(const QString& id)
{
    return id.contains('/') ? zqMediaFile::title(id) : id;
}

zqHotkeyManager::zqHotkeyManager(QObject* parent)
    : zqAbstractHotkeyManager({}, parent)
{
    findHotkeys()->setNamer(zqShortcutItem::VISUALIZER_TYPE, this, visualizerName);
}
