import QtQuick 2.15
import ZqBaseModule 1.0

/// What the bottom bar offers for the group on show, at its left end.
ZqVisibilityDelegate {
    id: panel

    property var visGroup

    readonly property var manager: visGroup ? visGroup.manager : null
    readonly property var direction: manager ? manager.direction : null
    readonly property bool hasDirection: !!direction && direction.isActive
    /// The model's role that marks what the user imported.
    readonly property int isManuallyAddedRole: 259
    readonly property bool isCurrentRemovable: !!manager && manager.model.length > 0
        && manager.model.data(manager.model.index(manager.currentVisualizerIndex, 0), isManuallyAddedRole) === true

    ZqNewButton {
        uniqueId: "visGroup_select"
        source: "qrc:/image/checklist.svg"
        toolTip: qsTr("Select all or none")
        enabled: !!panel.manager && panel.manager.model.length > 0
        onClicked: mainWindow.openSelectAllPopup(panel.manager)
    }

    ZqNewButton {
        uniqueId: "visGroup_addToPlaylist"
        visible: !!appManager.playlistsApp && !mainWindow.isNewPlaylist
        source: "qrc:/image/playlist_add.svg"
        toolTip: qsTr("Add to playlist")
        enabled: !!panel.manager && panel.manager.model.length > 0
        onClicked: mainWindow.playlistRequested(panel.visGroup,
            panel.manager.model.getVisualizerId(panel.manager.currentVisualizerIndex))
    }

    ZqNewButton {
        uniqueId: "visGroup_editPlaylist"
        // The first to go where the others need the room.
        visible: !!appManager.playlistsApp && !mainWindow.isNewPlaylist
            && (bottomBar.width > 330 || !panel.isCurrentRemovable && !panel.hasDirection)
        source: "qrc:/image/playlist_edit.svg"
        toolTip: qsTr("Put a new playlist together")
        onClicked: mainWindow.isNewPlaylist = true
    }

    ZqNewButton {
        readonly property var sources: [
            "qrc:/image/leftright/right.svg", "qrc:/image/leftright/left.svg", "qrc:/image/leftright/leftright.svg"]

        uniqueId: "visGroup_direction"
        visible: panel.hasDirection
        source: sources[panel.direction ? panel.direction.direction : 0]
        toolTip: qsTr("Animation direction")
        onClicked: panel.direction.next()
    }

    ZqNewButton {
        uniqueId: "visGroup_removeCurrent"
        visible: panel.isCurrentRemovable && !mainWindow.isNewPlaylist
        source: "qrc:/image/trash.svg"
        toolTip: qsTr("Remove current visualizer")
        onClicked: panel.manager.removeCurrentVisualizer()
    }
}
