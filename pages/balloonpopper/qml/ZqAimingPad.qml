import QtQuick 2.15
import ZqBaseModule 1.0

/// Steers the aim as a joystick does. With mouse control it is the projection itself, and the pointer the aim.
Rectangle {
    id: pad

    property bool isTargetMode: false

    readonly property bool isPointer: appObject.isMouseControl

    implicitWidth: 300
    implicitHeight: 300
    color: zqStyle.previewColor
    radius: zqStyle.radius
    border.width: 1
    border.color: area.containsMouse ? zqStyle.outlineColor : zqStyle.lineColor

    Rectangle {
        anchors.centerIn: parent
        width: 24
        height: width
        radius: width / 2
        color: "transparent"
        border.width: 1.5
        border.color: zqStyle.accentColor
    }

    MouseArea {
        id: area

        anchors.fill: parent
        hoverEnabled: true
        preventStealing: true
        acceptedButtons: Qt.LeftButton | Qt.RightButton
        cursorShape: Qt.CrossCursor

        function aim(mouse) {
            if (containsMouse && (pad.isPointer || (pressedButtons & Qt.LeftButton)))
                appObject.handleTargetingMotion(2 * mouse.x / width - 1, 1 - 2 * mouse.y / height)
        }

        /// The left button only steers, unless the pointer is the aim.
        function isTrigger(mouse) { return pad.isPointer || mouse.button === Qt.RightButton }

        onPressed: {
            if (isTrigger(mouse))
                page.pressTrigger()
            aim(mouse)
        }
        onPositionChanged: aim(mouse)
        onReleased: {
            if (isTrigger(mouse))
                page.releaseTrigger()
            if (mouse.button === Qt.LeftButton)
                appObject.stopTargetingMotion()
        }
        onExited: appObject.stopTargetingMotion()
        onCanceled: appObject.stopTargetingMotion()
        onClicked: {
            if (!isTrigger(mouse))
                return
            // With mouse control the left button does what the mode is for, and the right one fires.
            if (pad.isTargetMode && !(mouse.button === Qt.RightButton && pad.isPointer))
                appObject.mark()
            else
                page.fire(false)
        }
    }
}
