import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.ItemDelegate {
    id: control

    property string subText
    /// The row that the keys or the mouse point at.
    property bool isMarked: hovered

    implicitWidth: Math.max(160, implicitContentWidth + leftPadding + rightPadding)
    implicitHeight: zqStyle.buttonHeight
    leftPadding: 10
    rightPadding: 10
    spacing: 10
    focusPolicy: Qt.TabFocus

    icon.width: zqStyle.iconSize
    icon.height: zqStyle.iconSize
    icon.color: highlighted ? zqStyle.accentColor : zqStyle.secondaryTextColor

    contentItem: Item {
        implicitWidth: label.implicitWidth + (subLabel.text ? subLabel.implicitWidth + control.spacing : 0)

        IconLabel {
            id: label

            width: parent.width - (subLabel.text ? subLabel.width + control.spacing : 0)
            height: parent.height
            alignment: Qt.AlignLeft | Qt.AlignVCenter
            spacing: control.spacing
            icon: control.icon
            // No letter of a list is a shortcut.
            text: control.text.replace(/&/g, "&&")
            font: control.font
            color: !control.enabled ? zqStyle.disabledTextColor
                : control.highlighted ? zqStyle.accentColor : zqStyle.textColor
        }

        Text {
            id: subLabel

            anchors.right: parent.right
            height: parent.height
            text: control.subText
            font.family: zqStyle.fontFamily
            font.pixelSize: zqStyle.smallTextSize
            color: zqStyle.hintColor
            verticalAlignment: Text.AlignVCenter
        }
    }

    background: Rectangle {
        radius: zqStyle.radius - 2
        color: control.down ? zqStyle.controlPressedColor
            : control.isMarked ? zqStyle.controlHoverColor : "transparent"
    }
}
