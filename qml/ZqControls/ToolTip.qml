import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ToolTip {
    id: control

    x: parent ? (parent.width - implicitWidth) / 2 : 0
    y: -implicitHeight - 6
    implicitWidth: Math.min(320, text.implicitWidth + leftPadding + rightPadding)
    implicitHeight: contentHeight + topPadding + bottomPadding
    margins: 6
    horizontalPadding: 10
    verticalPadding: 6
    delay: 500
    // Escape belongs to the laser.
    closePolicy: T.Popup.CloseOnPressOutsideParent | T.Popup.CloseOnReleaseOutsideParent

    // It would lie over the window as long as the mouse rests. Not a `timeout`: who shows it sets that anew.
    Timer {
        interval: 5000
        running: control.visible
        onTriggered: control.close()
    }

    contentItem: Text {
        id: text

        text: control.text
        font.family: zqStyle.fontFamily
        font.pixelSize: zqStyle.smallTextSize + 1
        textFormat: Text.PlainText
        color: zqStyle.textColor
        wrapMode: Text.Wrap
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.controlPressedColor
    }
}
