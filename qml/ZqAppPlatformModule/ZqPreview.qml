import QtQuick 2.15
import Corvane 1.0
import ZqBaseModule 1.0

/// The live preview. A click on its left half goes to the previous item, on its right half to the next; a drag tilts
/// the projection.
Item {
    id: preview

    readonly property var projection: setup.projection
    readonly property bool isTilted: projection.x !== 0 || projection.y !== 0
    /// Clicks step through the show.
    property bool hasSteps: true
    /// Something lies over it, so that drawing would be wasted.
    property bool isCovered: false

    function flatten() { projection.restore(true) }

    ZqSimulatorItem {
        anchors.fill: parent
        running: !preview.isCovered && !mainWindow.isSimulatorBlocked
        backgroundColor: zqStyle.previewColor
        gridColor: zqStyle.lineColor
    }

    Rectangle {
        anchors.fill: parent
        visible: mainWindow.isSimulatorBlocked
        color: zqStyle.veilColor

        ZqStateText {
            anchors.fill: parent
            text: qsTr("Simulator stopped")
            color: zqStyle.secondaryTextColor
        }
    }

    MouseArea {
        id: area

        property point last
        property bool isDrag: false
        property bool isStep: false

        readonly property bool isLeft: mouseX < width / 2

        anchors.fill: parent
        hoverEnabled: preview.hasSteps
        acceptedButtons: Qt.LeftButton | Qt.RightButton

        onPressed: {
            last = Qt.point(mouse.x, mouse.y)
            isDrag = false
            isStep = preview.hasSteps && !mainWindow.keys.isTypingEnding
        }
        onPositionChanged: {
            if (!(pressedButtons & Qt.LeftButton))
                return
            if (!isDrag && Math.abs(mouse.x - last.x) + Math.abs(mouse.y - last.y) < 6)
                return
            isDrag = true
            preview.projection.setX(preview.projection.x + (mouse.x - last.x) / width)
            preview.projection.setY(preview.projection.y + (last.y - mouse.y) / height)
            last = Qt.point(mouse.x, mouse.y)
        }
        onClicked: {
            if (mouse.button === Qt.RightButton) {
                preview.flatten()
            } else if (!isDrag && isStep && !mainWindow.laser.isWindowComing) {
                if (isLeft)
                    autoPlayCtrl.global.previousTriggered()
                else
                    autoPlayCtrl.global.nextTriggered()
            }
        }
    }

    // Says what a click would do.
    ZqIcon {
        x: area.isLeft ? 8 : parent.width - width - 8
        anchors.verticalCenter: parent.verticalCenter
        visible: preview.hasSteps && area.containsMouse && !area.isDrag
        source: area.isLeft ? "qrc:/image/previous.svg" : "qrc:/image/next.svg"
        size: 28
        color: zqStyle.hintColor
    }
}
