import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ScrollBar {
    id: control

    implicitWidth: 10
    implicitHeight: 10
    padding: 3
    minimumSize: 0.08
    visible: policy === T.ScrollBar.AlwaysOn || (policy === T.ScrollBar.AsNeeded && size < 1)

    contentItem: Rectangle {
        radius: 2
        color: control.pressed ? zqStyle.secondaryTextColor
            : control.hovered ? zqStyle.hintColor : zqStyle.outlineColor
    }
}
