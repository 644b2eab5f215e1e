import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Steps through the show, by hand or by itself.
Item {
    id: bar

    property bool hasSteps: true

    readonly property var autoPlay: autoPlayCtrl.global
    readonly property var playMode: autoPlay.playMode

    implicitHeight: zqStyle.bigButtonHeight

    RowLayout {
        anchors.fill: parent
        spacing: zqStyle.panelSpacing

        component BarButton: ZqBaseButton {
            Layout.fillWidth: true
            Layout.fillHeight: true
            Layout.preferredWidth: 40
            horizontalPadding: 4
        }

        BarButton {
            uniqueId: "global_previous"
            isRepeatable: true
            enabled: bar.hasSteps
            source: "qrc:/image/skip_previous.svg"
            toolTip: qsTr("Previous")
            onClicked: bar.autoPlay.previousTriggered()
        }

        BarButton {
            uniqueId: "global_next"
            isRepeatable: true
            enabled: bar.hasSteps
            source: "qrc:/image/skip_next.svg"
            toolTip: qsTr("Next")
            onClicked: bar.autoPlay.nextTriggered()
        }

        BarButton {
            uniqueId: "global_autoplay"
            isRepeatable: true
            source: bar.playMode.isRepeat ? "qrc:/image/repeat.svg" : "qrc:/image/shuffle.svg"
            toolTip: !bar.playMode.isPlaying ? qsTr("Start autoplay, in random order")
                : bar.playMode.isRepeat ? qsTr("Stop autoplay") : qsTr("Play one after the other")
            hotkeyTitle: qsTr("Autoplay")
            isOn: bar.playMode.isPlaying
            onClicked: bar.playMode.toggle()
        }

        BarButton {
            readonly property bool isOwnTime: bar.autoPlay.tempTimer.isActive

            uniqueId: "global_duration"
            enabled: !isOwnTime
            // The item's own time may have many decimals.
            text: isOwnTime ? Math.round(bar.autoPlay.tempTimer.duration * 10) / 10 + "s"
                : bar.autoPlay.duration + (bar.autoPlay.timer.isBeats ? "b" : "s")
            toolTip: qsTr("Time between steps")
            hotkeyTitle: toolTip
            onClicked: mainWindow.openDurationPopup()
        }
    }

    Rectangle {
        anchors.bottom: parent.bottom
        width: Math.round(parent.width * bar.autoPlay.progress / 100)
        height: 2
        visible: bar.playMode.isPlaying
        color: zqStyle.accentColor
    }
}
