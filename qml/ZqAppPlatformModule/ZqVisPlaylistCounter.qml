import QtQuick 2.15

/// Counts itself in one of the window's counts while it shows. Unless told otherwise that of lists to play from, beside
/// which the window offers the effect list.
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
