import QtQuick 2.15

/// Gives an item its size only while it shows. Most pages and grids are hidden at any time, and laying them all out
/// anew would hold the window at every change of its size.
QtObject {
    property Item target
    property size size

    readonly property bool isShown: target.visible
    /// A moment after it shows: while one page gives way to another, their room changes to and fro.
    property bool isSettled: false

    onSizeChanged: follow()
    onIsSettledChanged: follow()
    onIsShownChanged: isShown ? Qt.callLater(settle) : settle()
    Component.onCompleted: {
        settle()
        follow()
    }

    function settle() { isSettled = isShown }

    function follow() {
        // What has no size yet takes one, so that it is ready when it first shows.
        if (!isSettled && target.width > 0 && target.height > 0)
            return
        target.width = size.width
        target.height = size.height
    }
}
