import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.SplitView {
    id: control

    handle: Rectangle {
        implicitWidth: control.orientation === Qt.Horizontal ? 2 : control.width
        implicitHeight: control.orientation === Qt.Horizontal ? control.height : 2
        color: T.SplitHandle.pressed ? zqStyle.accentColor
            : T.SplitHandle.hovered ? zqStyle.outlineColor : zqStyle.backgroundColor

        // A line of two points is hard to catch.
        containmentMask: Item {
            x: control.orientation === Qt.Horizontal ? -4 : 0
            y: control.orientation === Qt.Horizontal ? 0 : -4
            width: control.orientation === Qt.Horizontal ? 10 : control.width
            height: control.orientation === Qt.Horizontal ? control.height : 10
        }
    }
}
