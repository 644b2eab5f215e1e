#include "zqMainWindowLogic.h"

#include <QGuiApplication>
#include <QScreen>

#include <algorithm>

static constexpr int RoomyHeight = 730;

/// The title bar and the borders that a desktop puts around the window.
static constexpr QSize Frame(4, 40);

/// Without panels. After a change of scale KDE goes on telling that in the old units; but by itself it makes a window
/// that is too large for its screen fit between them.
QSize zqMainWindowLogic::screenSize()
{
    const QScreen* screen = QGuiApplication::primaryScreen();
    if (!screen)
        return {};
    return qgetenv("XDG_CURRENT_DESKTOP") == "KDE" ? screen->size() : screen->availableSize();
}

zqMainWindowLogic::zqMainWindowLogic(QObject* parent, QSize screen)
    : zqStoredObject(parent)
{
    m_height = std::clamp(screen.height() - Frame.height(), minimumHeight(), RoomyHeight);
    store("height", "mainWindow/height");
    store("width", "mainWindow/width");
    store("isMaximized", "mainWindow/isMaximized");
    store("splitViewState", "mainWindow/splitViewState");
    restoreStored();
    if (m_width > screen.width())
        m_width = std::max(screen.width() - Frame.width(), minimumWidth());
    if (m_height > screen.height())
        m_height = std::max(screen.height() - Frame.height(), minimumHeight());
}
