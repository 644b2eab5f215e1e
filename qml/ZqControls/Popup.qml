import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.Popup {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: contentHeight + topPadding + bottomPadding
    padding: 16
    // While the laser is on, Escape belongs to the window, which makes it dark and then closes the pop-up. The second
    // click of a double click, which many make by habit, must not close what the first one opened.
    closePolicy: (laserController.isActive ? 0 : T.Popup.CloseOnEscape)
        | (isSecondClick ? 0 : T.Popup.CloseOnPressOutside)

    // Keys belong to the pop-up, whatever hotkeys they are.
    onVisibleChanged: holdKeyInput(control, visible)
    // Nor is it meant for what lay below the row or button that the first one chose.
    onAboutToHide: {
        const place = pointerPlace()
        if (contentItem.contains(contentItem.mapFromItem(null, place.x, place.y)))
            mainWindow.ignoreClicksAt(place, false)
    }

    background: ZqPopupBackground { }
}
