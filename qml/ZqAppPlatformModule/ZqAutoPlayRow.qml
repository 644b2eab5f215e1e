import QtQuick 2.15
import QtQuick.Controls 2.15
import ZqBaseModule 1.0

/// One page in the autoplay list.
Item {
    id: row

    property bool isCurrent

    signal clicked()
    signal hotkeyWanted()
    signal ticked(bool isTicked)

    Rectangle {
        anchors.fill: parent
        anchors.leftMargin: 6
        anchors.rightMargin: 6
        anchors.topMargin: 1
        anchors.bottomMargin: 1
        radius: zqStyle.radius
        color: row.isCurrent ? zqStyle.chosenColor
            : area.down ? zqStyle.controlPressedColor
            : area.hovered || tick.hovered ? zqStyle.controlColor : "transparent"
        border.width: area.visualFocus ? 1 : 0
        border.color: zqStyle.accentColor
    }

    AbstractButton {
        id: area

        anchors.fill: parent
        focusPolicy: Qt.TabFocus
        Accessible.name: model.nameRole
        onClicked: row.clicked()

        MouseArea {
            anchors.fill: parent
            acceptedButtons: Qt.RightButton
            onClicked: row.hotkeyWanted()
        }
    }

    ZqIcon {
        id: icon

        x: 14
        anchors.verticalCenter: parent.verticalCenter
        source: model.iconRole
        color: row.isCurrent ? zqStyle.accentColor : zqStyle.secondaryTextColor
    }

    ZqText {
        anchors.left: icon.right
        anchors.leftMargin: 10
        anchors.right: hotkey.visible ? hotkey.left : tick.left
        height: parent.height
        text: model.nameRole
        color: row.isCurrent ? zqStyle.accentColor : zqStyle.textColor
    }

    ZqHotkeyText {
        id: hotkey

        anchors.right: tick.left
        anchors.verticalCenter: parent.verticalCenter
        text: model.shortcutRole || ""
    }

    CheckBox {
        id: tick

        anchors.right: parent.right
        width: 36
        height: parent.height
        leftPadding: 4
        visible: model.hasAutoModeRole
        checked: model.enabledRole
        ToolTip.text: checked ? qsTr("Autoplay visits this page") : qsTr("Let autoplay visit this page")
        ToolTip.visible: hovered
        onToggled: row.ticked(checked)
    }
}
