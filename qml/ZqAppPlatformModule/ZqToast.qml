import QtQuick 2.15
import ZqBaseModule 1.0

/// Short messages of the program, one below the other. They go together, three seconds after the last.
Rectangle {
    id: toast

    property var messages: []

    anchors.horizontalCenter: parent.horizontalCenter
    anchors.bottom: parent.bottom
    anchors.bottomMargin: 64
    width: Math.min(label.implicitWidth + 32, parent.width - 2 * zqStyle.contentMargin)
    height: label.height + 20
    visible: messages.length > 0
    radius: zqStyle.popupRadius
    color: zqStyle.controlPressedColor

    ZqText {
        id: label

        anchors.centerIn: parent
        width: parent.width - 32
        text: toast.messages.join("\n")
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
        lineHeight: 1.3
    }

    Timer {
        id: timer

        interval: 3000
        onTriggered: toast.messages = []
    }

    Connections {
        target: notificationManager

        function onToastRequested(message) {
            toast.messages = toast.messages.concat([message])
            timer.restart()
        }
    }
}
