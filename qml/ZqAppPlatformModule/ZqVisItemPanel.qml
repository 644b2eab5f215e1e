import QtQuick 2.15
import ZqBaseModule 1.0

/// What the bottom bar offers for the current visualizer of a group, where it has a use.
ZqVisibilityDelegate {
    id: panel

    property var manager

    readonly property var direction: manager ? manager.direction : null
    /// The model's role that marks what the user imported.
    readonly property int isManuallyAddedRole: 259
    readonly property bool isCurrentRemovable: !!manager && manager.model.length > 0
        && manager.model.data(manager.model.index(manager.currentVisualizerIndex, 0), isManuallyAddedRole) === true

    ZqNewButton {
        readonly property var sources: [
            "qrc:/image/leftright/right.svg", "qrc:/image/leftright/left.svg", "qrc:/image/leftright/leftright.svg"]

        uniqueId: "visGroup_direction"
        isRepeatable: true
        visible: !!panel.direction && panel.direction.isActive
        source: sources[panel.direction ? panel.direction.direction : 0]
        word: qsTr("Direction")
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
