import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ScrollIndicator {
    implicitWidth: 6
    implicitHeight: 6
    padding: 2
    visible: size < 1

    contentItem: Rectangle {
        radius: 1
        color: zqStyle.outlineColor
    }
}
