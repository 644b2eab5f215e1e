import QtQuick 2.15

/// Runs for some tenths of a second. They are counted, since a clock runs on while the window hangs and the clicks wait.
Timer {
    /// Longer than a slow double click.
    property int tenths: Math.max(6, Math.ceil(Qt.styleHints.mouseDoubleClickInterval / 100))
    property int passed

    function begin() {
        passed = 0
        restart()
    }

    interval: 100
    repeat: true
    onTriggered: if (++passed >= tenths) stop()
}
