import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ProgressBar {
    id: control

    implicitWidth: 160
    implicitHeight: 4

    background: Rectangle {
        radius: 1
        color: zqStyle.trackColor
    }

    contentItem: Item {
        Rectangle {
            width: control.indeterminate ? parent.width : control.visualPosition * parent.width
            height: parent.height
            radius: 1
            color: control.indeterminate ? zqStyle.outlineColor : zqStyle.accentColor
        }
    }
}
