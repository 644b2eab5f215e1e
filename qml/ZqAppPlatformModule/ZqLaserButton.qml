import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import ZqBaseModule 1.0

/// The switch of the laser output, red while there is some.
ZqBaseButton {
    id: button

    // Space would bring light to a hand that means the page: Escape and Shift+Escape are its keys.
    focusPolicy: Qt.NoFocus
    isOn: mainWindow.laser.isOn
    implicitHeight: 48
    implicitWidth: 220
    enabled: mainWindow.laser.canToggle
    text: !mainWindow.laser.hasProjector ? qsTr("No Laser") : isOn ? qsTr("Turn Laser Off") : qsTr("Turn Laser On")
    toolTip: isOn && !mainWindow.laser.hasProjector ? qsTr("Turn Laser Off") : text
    onClicked: mainWindow.laser.toggle("mouse")

    function press() { mainWindow.laser.toggle("key") }

    contentItem: Item {
        IconLabel {
            anchors.fill: parent
            anchors.rightMargin: key.visible ? key.width : 0
            spacing: 10
            alignment: Qt.AlignLeft | Qt.AlignVCenter
            icon.source: "qrc:/image/laser.svg"
            icon.width: 22
            icon.height: 22
            icon.color: !button.enabled ? zqStyle.hintColor
                : button.isOn ? zqStyle.laserTextColor : zqStyle.laserColor
            text: button.text
            font.family: zqStyle.titleFontFamily
            font.pixelSize: zqStyle.textSize + 1
            font.weight: zqStyle.titleWeight
            color: !button.enabled ? zqStyle.secondaryTextColor
                : button.isOn ? zqStyle.laserTextColor : zqStyle.textColor
        }

        ZqText {
            id: key

            anchors.right: parent.right
            height: parent.height
            // Another program's window in front takes the keys.
            visible: button.width >= 214 && (Qt.application.state === Qt.ApplicationActive || !button.enabled)
            text: button.isOn ? "Esc" : mainWindow.laser.hasProjector ? "Shift Esc" : qsTr("plug one in")
            font.pixelSize: zqStyle.smallTextSize
            color: button.isOn ? zqStyle.laserTextColor : zqStyle.hintColor
        }
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: button.isOn ? (button.down ? zqStyle.laserPressedColor : zqStyle.laserColor) : zqStyle.surface(button)
    }
}
