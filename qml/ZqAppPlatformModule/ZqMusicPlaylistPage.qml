import QtQuick 2.15
import Corvane 1.0
import ZqBaseModule 1.0

/// Lists the tracks of a music player: a click chooses one, a double click plays it.
ZqBarPanel {
    id: page

    property var player
    property string emptyText: qsTr("No music here.")

    readonly property int trackCount: player ? player.trackList.length : 0
    readonly property bool isPlaying: !!player && player.state === ZqMusicPlayerState.Playing
    /// The track that the play button starts.
    property int chosenTrack: -1

    function showCurrent() { chosenTrack = player ? player.currentIndex : -1 }

    onPlayerChanged: showCurrent()

    Connections {
        target: page.player

        function onCurrentIndexChanged() { page.showCurrent() }
    }

    content: [
        ZqGridViewWrapper {
            anchors.fill: parent
            anchors.bottomMargin: hint.height
            model: page.player ? page.player.trackList : null
            pictures: page.player ? page.player.trackList.map((title, row) => page.player.picture(row)) : []
            columnCount: mainWindow.gridLeftColumns
            currentIndex: page.chosenTrack
            isActive: page.isPlaying && page.chosenTrack === page.player.currentIndex
            runningIndices: page.isPlaying ? [page.player.currentIndex] : []
            emptyText: page.emptyText

            onItemClicked: page.chosenTrack = index
            onItemDoubleClicked: page.player.play(index)
        },
        ZqStateText {
            id: hint

            anchors.bottom: parent.bottom
            width: parent.width
            padding: zqStyle.spacing
            visible: page.trackCount > 0
            text: qsTr("Double-click a track to play it.")
        }
    ]

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqNewButton {
            uniqueId: "musicPlaylistPage_togglePlay"
            enabled: page.trackCount > 0
            source: !page.player || page.player.state === ZqMusicPlayerState.Stopped
                ? "qrc:/image/music/play.svg" : "qrc:/image/music/stop.svg"
            toolTip: page.isPlaying ? qsTr("Pause") : qsTr("Play")
            isOn: page.isPlaying
            onClicked: {
                if (page.isPlaying)
                    page.player.stop()
                else
                    page.player.play(page.chosenTrack)
            }
        }
    }

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: page.player
        enabled: page.trackCount > 1
    }
}
