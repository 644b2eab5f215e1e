import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.Switch {
    id: control

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: Math.max(zqStyle.buttonHeight, implicitContentHeight)
    spacing: 10
    focusPolicy: Qt.TabFocus

    indicator: Rectangle {
        x: control.text ? control.width - width - control.rightPadding : control.leftPadding
        y: (control.height - height) / 2
        width: 40
        height: 24
        radius: 12
        color: control.checked ? zqStyle.accentColor : zqStyle.controlHoverColor
        border.width: control.visualFocus ? 1 : 0
        border.color: zqStyle.textColor
        opacity: control.enabled ? 1 : 0.4

        Rectangle {
            x: 4 + control.visualPosition * (parent.width - width - 8)
            y: 4
            width: 16
            height: 16
            radius: 8
            color: control.checked ? zqStyle.accentTextColor : zqStyle.secondaryTextColor
        }
    }

    contentItem: CheckLabel {
        rightPadding: control.indicator.width + (control.text ? control.spacing : 0)
        text: control.text
        font: control.font
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    }
}
