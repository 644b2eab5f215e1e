import QtQuick 2.15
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

    contentItem: Item {
        implicitWidth: label.implicitWidth + (subLabel.text ? subLabel.implicitWidth + control.spacing : 0)

        // Names come from files and from the network: markup in them is not obeyed.
        Text {
            id: label

            width: parent.width - (subLabel.text ? subLabel.width + control.spacing : 0)
            height: parent.height
            text: control.text
            textFormat: Text.PlainText
            font: control.font
            color: !control.enabled ? zqStyle.disabledTextColor
                : control.highlighted ? zqStyle.accentColor : zqStyle.textColor
            verticalAlignment: Text.AlignVCenter
            elide: Text.ElideRight
        }

        Text {
            id: subLabel

            anchors.right: parent.right
            height: parent.height
            text: control.subText
            textFormat: Text.PlainText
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
