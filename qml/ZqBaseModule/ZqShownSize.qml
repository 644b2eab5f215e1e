import QtQuick 2.15

/// Gives an item its size only while it shows. Most pages and grids are hidden at any time, and laying them all out
/// anew would hold the window at every change of its size.
QtObject {
    property Item target
    property size size

    readonly property bool isShown: target.visible

    onSizeChanged: follow()
    onIsShownChanged: follow()
    Component.onCompleted: follow()

    // What has no size yet takes one at once, so that it is ready when it first shows. All else waits a moment: while
    // one page gives way to another their room changes to and fro, and a new window size is work enough for one turn.
    function follow() {
        if (target.width <= 0 || target.height <= 0)
            resize()
        else if (isShown)
            Qt.callLater(resizeIfShown)
    }

    function resizeIfShown() { if (isShown) resize() }

    function resize() {
        target.width = size.width
        target.height = size.height
    }
}
