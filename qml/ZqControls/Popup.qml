import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.Popup {
    id: control

    implicitWidth: contentWidth + leftPadding + rightPadding
    implicitHeight: contentHeight + topPadding + bottomPadding
    padding: 16
    // While the laser is on, Escape belongs to the window, which makes it dark and then closes the pop-up.
    closePolicy: laserController.isActive ? T.Popup.CloseOnPressOutside
        : T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutside

    // Keys belong to the pop-up, whatever hotkeys they are.
    onVisibleChanged: holdKeyInput(control, visible)

    background: ZqPopupBackground { }
}
