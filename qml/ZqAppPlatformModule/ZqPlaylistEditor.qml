import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A new playlist is put together here: what is clicked on the page beside joins it, and it plays meanwhile.
Item {
    id: editor

    readonly property var creator: appManager.playlistsApp
        ? appManager.playlistsApp.groupManager.customVisGroupManager.customVisGroupCreator : null
    readonly property var draft: creator ? creator.newGroup : null

    /// Where it is in sight. Whatever page opens has the laser, until somebody clicks in here again.
    readonly property var page: visible && mainWindow.visible ? appManager.currentApp : null
    onPageChanged: if (draft) draft.isActive = false

    function play(row) {
        draft.manager.setCurrentVisualizerIndex(row)
        draft.isActive = true
    }

    function add(visGroup, row) {
        draft.addCustomItem(visGroup.groupId, row)
        play(draft.manager.model.length - 1)
    }

    /// Its neighbour is the next one: any other could go unseen with a second press.
    function takeOutCurrent() {
        const row = draft.manager.currentVisualizerIndex
        const model = draft.manager.model
        draft.setCurrentVisualizer(model.getVisualizerId(row + 1 < model.length ? row + 1 : row - 1))
        draft.removeCustomItem(row)
    }

    function leave() {
        mainWindow.isNewPlaylist = false
        // The page takes the laser back.
        const page = appManager.currentApp
        if (page) {
            page.isActive = false
            page.isActive = true
        }
    }

    // The page beside would offer to delete the file behind its own current tile.
    Shortcut {
        sequences: ["Delete", "Backspace"]
        autoRepeat: false // a key that is held would take out all
        enabled: editor.visible && !disableKeyInput
        onActivated: editor.takeOutCurrent()
    }

    Rectangle {
        id: header

        width: parent.width
        height: zqStyle.panelHeight
        color: zqStyle.panelColor

        ZqTitleText {
            anchors.fill: parent
            anchors.leftMargin: zqStyle.spacing
            text: qsTr("New playlist")
        }

        ZqNewButton {
            anchors.right: parent.right
            anchors.rightMargin: zqStyle.bottomBarMargin
            anchors.verticalCenter: parent.verticalCenter
            uniqueId: "playlistEditor_remove"
            isRepeatable: true
            source: "qrc:/image/trash.svg"
            toolTip: qsTr("Take the chosen visualizer out")
            visible: !!editor.draft && editor.draft.manager.model.length > 0
            onClicked: editor.takeOutCurrent()
        }
    }

    ZqGridViewWrapper {
        anchors.top: header.bottom
        anchors.bottom: bar.top
        width: parent.width
        model: editor.draft ? editor.draft.manager.model : null
        columnCount: mainWindow.gridTotalColumns - mainWindow.gridLeftColumns
        currentIndex: editor.draft ? editor.draft.manager.currentVisualizerIndex : -1
        isActive: !!editor.draft && editor.draft.manager.isOnShow
        textRole: "nameRole"
        iconRole: "iconRole"
        shortcutRole: "shortcutRole"
        noteRole: "durationRole"
        canMove: true
        hasMoveHandles: true
        canDragOut: true
        emptyText: qsTr("Click the visualizers on the left to put them in here. Drag them into their order.")

        onItemClicked: editor.play(index)
        onItemRightClicked: mainWindow.visualizerSetupRequested(editor.draft, model.getVisualizerId(index))
        onItemMoved: model.move(from, to)
        onItemDragged: dragLabel.show(name, point)
        // Back onto the page's list.
        onItemDropped: {
            dragLabel.visible = false
            if (appsStackLayout.contains(appsStackLayout.mapFromItem(null, point.x, point.y)))
                editor.draft.removeCustomItem(index)
        }
    }

    Rectangle {
        id: bar

        anchors.bottom: parent.bottom
        width: parent.width
        height: zqStyle.panelHeight
        color: zqStyle.panelColor

        RowLayout {
            anchors.fill: parent
            anchors.margins: zqStyle.bottomBarMargin
            spacing: zqStyle.bottomBarMargin

            Item { Layout.fillWidth: true }

            ZqButton {
                text: qsTr("Cancel")
                filled: false
                onClicked: if (editor.creator.checkUnsavedGroup()) editor.leave()
            }

            ZqButton {
                text: qsTr("Save")
                highlighted: true
                onClicked: if (editor.creator.createCustomGroup()) editor.leave()
            }
        }
    }

    ZqDragLabel { id: dragLabel }
}
