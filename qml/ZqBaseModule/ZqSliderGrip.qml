import QtQuick 2.15

/// Lies over a slider, and carries it between its page and the control panel in a drag with Shift.
MouseArea {
    property Item held

    anchors.fill: parent
    cursorShape: pressed ? Qt.ClosedHandCursor : mainWindow.isShiftPressed ? Qt.OpenHandCursor : Qt.ArrowCursor
    preventStealing: true
    // The click itself knows of Shift, also when the key went down in another window.
    onPressed: {
        mouse.accepted = !!(mouse.modifiers & Qt.ShiftModifier)
        if (mouse.accepted)
            mainWindow.startSliderDrag(held)
    }
    onPositionChanged: mainWindow.moveSliderDrag(mapToItem(null, mouse.x, mouse.y))
    onReleased: mainWindow.endSliderDrag(mapToItem(null, mouse.x, mouse.y))
    onCanceled: mainWindow.cancelSliderDrag()
}
