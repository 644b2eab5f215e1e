import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.Slider {
    id: control

    /// Where the coloured bar begins: at zero, where the range has as much on both sides.
    readonly property real origin: from < 0 && from === -to ? 0.5 : 0
    readonly property color barColor: enabled ? zqStyle.accentColor : zqStyle.outlineColor

    implicitWidth: 160
    implicitHeight: 24
    padding: 0
    focusPolicy: Qt.TabFocus
    // Chosen with Tab it moves with the arrow keys, which step through the show otherwise.
    Keys.onShortcutOverride: event.accepted = visualFocus && (event.key === Qt.Key_Left || event.key === Qt.Key_Right)

    background: Rectangle {
        x: control.leftPadding
        y: control.topPadding + (control.availableHeight - height) / 2
        width: control.availableWidth
        height: 4
        radius: 1
        color: zqStyle.trackColor

        Rectangle {
            x: Math.min(control.origin, control.visualPosition) * parent.width
            width: Math.abs(control.visualPosition - control.origin) * parent.width
            height: parent.height
            radius: parent.radius
            color: control.barColor
        }
    }

    handle: Rectangle {
        x: control.leftPadding + control.visualPosition * (control.availableWidth - width)
        y: control.topPadding + (control.availableHeight - height) / 2
        width: 16
        height: 16
        radius: 8
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
        scale: control.pressed ? 1.2 : 1
        border.width: control.visualFocus ? 2 : 0
        border.color: zqStyle.accentColor
    }
}
