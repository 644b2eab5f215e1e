import QtQuick 2.15
import ZqBaseModule 1.0

/// Short messages of the program, one below the other. They go together, three seconds after the last.
Rectangle {
    id: toast

    property var messages: []
    readonly property int mostMessages: 3

    anchors.horizontalCenter: parent.horizontalCenter
    anchors.bottom: parent.bottom
    anchors.bottomMargin: 64
    width: lines.width + 32
    height: lines.height + 20
    visible: messages.length > 0
    radius: zqStyle.popupRadius
    color: zqStyle.controlPressedColor

    Column {
        id: lines

        anchors.centerIn: parent
        spacing: 6

        Repeater {
            // Each line by itself: a text of several lines is as wide as all of them together.
            model: toast.messages.join("\n").split("\n")

            ZqText {
                anchors.horizontalCenter: parent.horizontalCenter
                width: Math.min(implicitWidth, toast.parent.width - 2 * zqStyle.contentMargin - 32)
                text: modelData.trim()
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
        }
    }

    Timer {
        id: timer

        interval: 3000
        onTriggered: toast.messages = []
    }

    Connections {
        target: notificationManager

        function onToastRequested(message) {
            // What is said again says it once; the oldest make room.
            toast.messages = toast.messages.filter(shown => shown !== message).concat([message]).slice(-toast.mostMessages)
            timer.restart()
        }
    }
}
