import QtQuick 2.15
import ZqBaseModule 1.0

/// The trigger; red while the beam stays on.
ZqButton {
    id: button

    property bool isTargetMode: false

    readonly property bool isLasting: appObject.isLongFire

    uniqueId: "ballonPage_fire"
    enabled: !isTargetMode || appObject.targetMarksSize > 0
    text: qsTr("Fire")
    toolTip: isLasting ? qsTr("Stop") : !appObject.isArmed ? qsTr("Laser is off")
        : isTargetMode ? qsTr("Fires at one mark after another") : qsTr("Right click: fire until the next click")
    font.pixelSize: zqStyle.titleSize
    onPressed: page.pressTrigger()
    onReleased: page.releaseTrigger()
    onClicked: page.fire(false)

    background: Rectangle {
        radius: zqStyle.radius
        color: !button.isLasting ? zqStyle.surface(button)
            : button.down ? zqStyle.laserPressedColor : zqStyle.laserColor
    }

    MouseArea {
        anchors.fill: parent
        enabled: !button.isTargetMode
        acceptedButtons: Qt.RightButton
        onPressed: page.pressTrigger()
        onReleased: page.releaseTrigger()
        onClicked: page.fire(true)
    }
}
