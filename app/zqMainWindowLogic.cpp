#include "zqMainWindowLogic.h"

#include <QGuiApplication>
#include <QScreen>

static constexpr int RoomyHeight = 730;

zqMainWindowLogic::zqMainWindowLogic(QObject* parent)
    : zqStoredObject(parent)
{
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (screen && screen->availableSize().height() > RoomyHeight)
        m_height = RoomyHeight;
    store("height", "mainWindow/height");
    store("width", "mainWindow/width");
    store("splitViewState", "mainWindow/splitViewState");
    restoreStored();
}
