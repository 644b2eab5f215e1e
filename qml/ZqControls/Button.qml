import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.Button {
    id: control

    readonly property color foreground: !enabled ? zqStyle.disabledTextColor
        : highlighted ? zqStyle.accentTextColor
        : isOn ? zqStyle.accentColor : zqStyle.textColor

    /// Looks on. A button whose click changes a value of its page is given this, and not `checked`: that would make it
    /// flip by itself, too, and show the opposite after a click that changes nothing.
    property bool isOn: checked

    property int alignment: Qt.AlignCenter

    implicitWidth: Math.max(implicitHeight, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: zqStyle.buttonHeight
    horizontalPadding: text ? 14 : 6
    spacing: 8
    // A click leaves the keys with the page.
    focusPolicy: Qt.TabFocus

    icon.width: zqStyle.iconSize
    icon.height: zqStyle.iconSize
    icon.color: foreground

    contentItem: IconLabel {
        alignment: control.alignment
        spacing: control.spacing
        display: control.display
        icon: control.icon
        text: control.text
        font: control.font
        color: control.foreground
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.surface(control)
        border.width: !control.visualFocus ? 0 : control.highlighted ? 2 : 1
        border.color: control.highlighted ? zqStyle.textColor : zqStyle.accentColor
    }
}
