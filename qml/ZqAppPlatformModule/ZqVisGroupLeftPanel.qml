import QtQuick 2.15
import ZqBaseModule 1.0

/// What the bottom bar offers for every group, at its left end.
ZqVisibilityDelegate {
    id: panel

    property var visGroup

    readonly property var manager: visGroup ? visGroup.manager : null

    ZqNewButton {
        uniqueId: "visGroup_select"
        source: "qrc:/image/checklist.svg"
        word: qsTr("Select")
        toolTip: qsTr("Select all or none")
        enabled: !!panel.manager && panel.manager.model.length > 0
        onClicked: mainWindow.openSelectAllPopup(panel.manager)
    }

    ZqNewButton {
        uniqueId: "visGroup_addToPlaylist"
        visible: !!appManager.playlistsApp && !mainWindow.isNewPlaylist
        source: "qrc:/image/playlist_add.svg"
        word: qsTr("Add")
        toolTip: qsTr("Add to playlist")
        enabled: !!panel.manager && panel.manager.model.length > 0
        onClicked: mainWindow.playlistRequested(panel.visGroup,
            panel.manager.model.getVisualizerId(panel.manager.currentVisualizerIndex))
    }

    ZqNewButton {
        uniqueId: "visGroup_editPlaylist"
        visible: !!appManager.playlistsApp && !mainWindow.isNewPlaylist
        source: "qrc:/image/playlist_edit.svg"
        word: qsTr("New playlist")
        toolTip: qsTr("Put a new playlist together")
        onClicked: {
            autoPlayCtrl.global.stopSteps()
            mainWindow.isNewPlaylist = true
        }
    }
}
