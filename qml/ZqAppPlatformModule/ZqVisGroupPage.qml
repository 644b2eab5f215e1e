import QtQuick 2.15
import ZqBaseModule 1.0

/// Shows the visualizers of a group as tiles: a click plays one, a tick lets autoplay visit it.
/// A page with many groups lists them first. While a playlist is put together, a click adds to it instead.
ZqBarPanel {
    id: page

    property var visGroup
    /// Groups stand as tiles of their own; a click opens one.
    property bool isVisGroupsPageAvailable: false
    /// The list of groups is on show.
    property bool isVisGroupsShown: isVisGroupsPageAvailable
    property string emptyText: visGroup && visGroup.emptyText
        || qsTr("Nothing here yet.\nImport drawings or animations on the page Import.")

    readonly property var manager: visGroup ? visGroup.manager : null
    readonly property var groups: appObject ? appObject.visGroups : null
    readonly property bool hasGroupChoice: !isVisGroupsPageAvailable && !!groups && groups.count > 1

    content: [
        ZqGridViewWrapper {
            anchors.fill: parent
            visible: !page.isVisGroupsShown
            model: page.manager ? page.manager.model : null
            columnCount: mainWindow.gridLeftColumns
            currentIndex: page.manager ? page.manager.currentVisualizerIndex : -1
            isActive: page.manager ? page.manager.isOnShow : false
            textRole: "nameRole"
            iconRole: "iconRole"
            shortcutRole: "shortcutRole"
            noteRole: "durationRole"
            enabledRole: "enabledRole"
            canMove: page.visGroup ? page.visGroup.allowMoveItems === true : false
            hasMoveHandles: canMove
            emptyText: page.emptyText

            onItemClicked: {
                if (mainWindow.isNewPlaylist)
                    mainWindow.addToNewPlaylist(page.visGroup, index)
                else
                    page.manager.setCurrentVisualizerIndex(index)
            }
            onItemRightClicked: mainWindow.visualizerSetupRequested(page.visGroup, model.getVisualizerId(index))
            onItemChecked: page.manager.setEnabled(model.getVisualizerId(index), isChecked)
            onItemMoved: model.move(from, to)
        },
        ZqGridViewWrapper {
            anchors.fill: parent
            visible: page.isVisGroupsShown
            model: page.isVisGroupsPageAvailable ? page.groups : null
            columnCount: mainWindow.gridLeftColumns
            currentIndex: page.groups ? appObject.currentIndex : -1
            textRole: "title"
            subTextRole: "contentTitle"
            iconRole: "icon"
            emptyPicture: "qrc:/image/visGroupIcons/empty_playlist.svg"
            enabledRole: "isAutoEnabled"

            onItemClicked: {
                appObject.currentIndex = index
                page.isVisGroupsShown = false
            }
            onItemRightClicked: {
                const group = page.groups.get(index)
                group.isAutoEnabled = !group.isAutoEnabled
            }
            onItemChecked: page.groups.get(index).isAutoEnabled = isChecked
        }
    ]

    // Autoplay steps from group to group while their list is on show, and within the group otherwise. It leaves an
    // empty group, which would keep the laser dark.
    Binding {
        target: page.isVisGroupsPageAvailable && appObject ? appObject.autoPlayListener : null
        property: "isActive"
        value: page.visible && (page.isVisGroupsShown || !!page.manager && page.manager.model.length === 0)
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible && page.isVisGroupsPageAvailable && !page.isVisGroupsShown

        ZqNewButton {
            uniqueId: "global_back"
            source: "qrc:/image/previous.svg"
            text: page.width < 380 ? "" : qsTr("Back") // the other buttons need the room
            toolTip: qsTr("Back to the playlists")
            onClicked: page.isVisGroupsShown = true
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible && page.hasGroupChoice

        ZqTopCombobox {
            implicitWidth: page.width < 680 ? 106 : 150
            model: page.groups
            textRole: "title"
            itemEnabledRole: "isAutoEnabled"
            currentIndex: page.groups ? appObject.currentIndex : -1
            onActivated: appObject.currentIndex = index
        }
    }

    ZqVisGroupLeftPanel {
        parent: page.bottomBar.leftCornerPanelLayout
        isVisible: page.visible && !page.isVisGroupsShown
        visGroup: page.visGroup
    }

    ZqVisItemPanel {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible && !page.isVisGroupsShown
        manager: page.manager
    }

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: page.isVisGroupsShown ? appObject : page.manager
        canMove: !!page.visGroup && page.visGroup.allowMoveItems === true && !page.isVisGroupsShown
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }

    ZqVisPlaylistCounter {
        counter: "playlistSourceCount"
        isVisible: page.visible
    }
}
