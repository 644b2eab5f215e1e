import QtQuick 2.15
import QtQuick.Controls 2.15
import ZqBaseModule 1.0

/// Short messages of the program, one below the other. They go together, three seconds after the last.
Rectangle {
    id: toast

    property var lines: []
    /// With the box around it, and as much room below.
    readonly property int mostRows: Math.floor(parent.height / 100)

    function dropOldest() { if (lines.length > 1 && height > parent.height / 2) lines = lines.slice(1) }

    anchors.horizontalCenter: parent.horizontalCenter
    anchors.bottom: parent.bottom
    anchors.bottomMargin: height
    width: column.width + 30
    height: 2 * column.height
    visible: lines.length > 0
    // The oldest make room before the box outgrows its place.
    onHeightChanged: Qt.callLater(dropOldest)
    radius: 5
    color: zqStyle.veilColor
    border.color: zqStyle.outlineColor

    Column {
        id: column

        anchors.centerIn: parent
        spacing: 6

        Repeater {
            model: toast.lines

            ZqText {
                id: message

                anchors.horizontalCenter: column.horizontalCenter
                // Its own implicit width would depend on how it wraps.
                width: Math.min(Math.ceil(line.advanceWidth) + 1, toast.parent.width - 2 * zqStyle.contentMargin - 30)
                text: modelData.trim()
                color: zqStyle.messageColor
                font.pixelSize: Math.round(15 * pt)
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
                maximumLineCount: toast.mostRows

                TextMetrics {
                    id: line

                    font: message.font
                    text: message.text
                }
            }
        }
    }

    // That of the button which was clicked would lie over it.
    Binding {
        target: toast.ToolTip.toolTip
        property: "opacity"
        value: toast.visible ? 0 : 1
    }

    Timer {
        id: timer

        interval: 3000
        onTriggered: toast.lines = []
    }

    Connections {
        target: notificationManager

        function onToastRequested(message) {
            toast.lines = toast.lines.concat(message.split("\n"))
            timer.restart()
        }
    }
}
