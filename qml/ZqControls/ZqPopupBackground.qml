import QtQuick 2.15

/// The raised surface of everything that opens above the window.
Rectangle {
    radius: zqStyle.popupRadius
    color: zqStyle.popupColor
    border.color: zqStyle.outlineColor
}
