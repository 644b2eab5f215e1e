import QtQuick 2.15
import QtQuick.Controls.impl 2.15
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
            : area.pressed ? zqStyle.controlPressedColor
            : area.containsMouse || tickArea.containsMouse ? zqStyle.controlColor : "transparent"
    }

    MouseArea {
        id: area

        anchors.fill: parent
        hoverEnabled: true
        acceptedButtons: Qt.LeftButton | Qt.RightButton
        onClicked: mouse.button === Qt.RightButton ? row.hotkeyWanted() : row.clicked()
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
        anchors.rightMargin: 4
        anchors.verticalCenter: parent.verticalCenter
        text: model.shortcutRole || ""
    }

    Rectangle {
        id: tick

        anchors.right: parent.right
        anchors.rightMargin: 14
        anchors.verticalCenter: parent.verticalCenter
        width: 18
        height: 18
        radius: 5
        opacity: model.hasAutoModeRole ? 1 : 0
        color: model.enabledRole ? zqStyle.accentColor : "transparent"
        border.width: model.enabledRole ? 0 : 1.5
        border.color: tickArea.containsMouse ? zqStyle.secondaryTextColor : zqStyle.outlineColor

        IconImage {
            anchors.centerIn: parent
            visible: model.enabledRole === true
            source: "qrc:/image/check.svg"
            sourceSize: Qt.size(14, 14)
            color: zqStyle.accentTextColor
        }
    }

    MouseArea {
        id: tickArea

        anchors.right: parent.right
        width: 40
        height: parent.height
        hoverEnabled: true
        visible: model.hasAutoModeRole === true
        onClicked: row.ticked(!model.enabledRole)
    }
}
