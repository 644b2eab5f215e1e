import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.RadioButton {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(zqStyle.buttonHeight, implicitContentHeight)
    spacing: 10
    focusPolicy: Qt.TabFocus

    indicator: Rectangle {
        x: control.leftPadding
        y: (control.height - height) / 2
        width: 16
        height: 16
        radius: 8
        color: "transparent"
        border.width: control.checked ? 5 : 1.5
        border.color: control.checked ? zqStyle.accentColor
            : control.hovered ? zqStyle.secondaryTextColor : zqStyle.emptyBoxColor
        opacity: control.enabled ? 1 : 0.4

        Rectangle {
            anchors.fill: parent
            radius: parent.radius
            color: "transparent"
            border.width: control.visualFocus ? 1.5 : 0
            border.color: zqStyle.textColor
        }
    }

    contentItem: CheckLabel {
        leftPadding: control.indicator.width + (control.text ? control.spacing : 0)
        text: control.text
        font: control.font
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    }
}
