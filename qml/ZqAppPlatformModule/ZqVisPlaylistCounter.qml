import QtQuick 2.15

/// Tells the window that a list to play from is on show: it then offers the effect list beside it.
QtObject {
    property bool isVisible
    /// The window's count that it raises.
    property string counter: "visPlaylistVisibleCount"
    property bool isCounted: false

    function count(isShown) {
        if (isCounted === isShown)
            return
        isCounted = isShown
        mainWindow[counter] = Math.max(0, mainWindow[counter] + (isShown ? 1 : -1))
    }

    onIsVisibleChanged: count(isVisible)
    Component.onCompleted: count(isVisible)
    Component.onDestruction: if (mainWindow) count(false)
}
