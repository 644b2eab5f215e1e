import QtQuick 2.15

/// Tells the window that a list to play from is on show: it then offers the effect list beside it.
QtObject {
    property bool isVisible
    property bool isCounted: false

    function count(isShown) {
        if (isCounted === isShown)
            return
        isCounted = isShown
        mainWindow.visPlaylistVisibleCount = Math.max(0, mainWindow.visPlaylistVisibleCount + (isShown ? 1 : -1))
    }

    onIsVisibleChanged: count(isVisible)
    Component.onCompleted: count(isVisible)
    Component.onDestruction: if (mainWindow) count(false)
}
