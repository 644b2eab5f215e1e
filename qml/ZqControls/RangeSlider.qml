import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.RangeSlider {
    id: control

    implicitWidth: 160
    implicitHeight: 24
    focusPolicy: Qt.TabFocus

    first.handle: Handle { position: control.first.visualPosition }
    second.handle: Handle { position: control.second.visualPosition }

    component Handle: Rectangle {
        property real position

        x: control.leftPadding + position * (control.availableWidth - width)
        y: control.topPadding + (control.availableHeight - height) / 2
        width: 16
        height: 16
        radius: 8
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
        border.width: activeFocus ? 2 : 0
        border.color: zqStyle.accentColor
    }

    background: Rectangle {
        x: control.leftPadding
        y: control.topPadding + (control.availableHeight - height) / 2
        width: control.availableWidth
        height: 4
        radius: 1
        color: zqStyle.trackColor

        Rectangle {
            x: control.first.handle.x - parent.x + 8
            width: control.second.handle.x - control.first.handle.x
            height: parent.height
            color: control.enabled ? zqStyle.accentColor : zqStyle.outlineColor
        }
    }
}
