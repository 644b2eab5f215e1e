import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.TabButton {
    id: control

    readonly property color foreground: !enabled ? zqStyle.disabledTextColor
        : checked ? zqStyle.accentColor
        : hovered ? zqStyle.textColor : zqStyle.secondaryTextColor

    implicitWidth: implicitContentWidth + leftPadding + rightPadding
    implicitHeight: zqStyle.panelHeight
    horizontalPadding: 12
    spacing: 8
    focusPolicy: Qt.TabFocus
    icon.width: zqStyle.iconSize
    icon.height: zqStyle.iconSize
    icon.color: foreground

    contentItem: IconLabel {
        spacing: control.spacing
        icon: control.icon
        text: control.text
        font: control.font
        color: control.foreground
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: "transparent"
        border.width: control.visualFocus ? 1 : 0
        border.color: zqStyle.accentColor
    }
}
