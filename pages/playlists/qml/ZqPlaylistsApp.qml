import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import ZqSettingsModule 1.0

ZqApp {
    id: page

    readonly property var playlists: appObject.groupManager.customVisGroupManager

    content: ZqVisGroupPage {
        id: groupPage

        anchors.fill: parent
        isVisGroupsPageAvailable: true
        visGroup: appObject.visGroups.get(appObject.currentIndex)
    }

    Connections {
        target: appObject

        function onGroupOpened() { groupPage.isVisGroupsShown = false }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible && groupPage.isVisGroupsShown

        ZqNewButton {
            uniqueId: "playlistsApp_createCustomGroup"
            visible: !mainWindow.isNewPlaylist // it would take what is put together beside
            source: "qrc:/image/plus.svg"
            text: qsTr("New playlist")
            toolTip: qsTr("Create a playlist")
            onClicked: page.playlists.customVisGroupCreator.createCustomGroup()
        }

        ZqNewButton {
            uniqueId: "playlistsApp_removeCurrentGroup"
            source: "qrc:/image/close.svg"
            toolTip: qsTr("Delete the chosen playlist")
            visible: !!groupPage.visGroup && groupPage.visGroup.allowMoveItems
            onClicked: appObject.removeCurrentGroup()
        }

        ZqNewButton {
            uniqueId: "playlistsApp_groupPad"
            source: "qrc:/image/keyboard.svg"
            toolTip: qsTr("Assign a pad to the chosen playlist")
            visible: !!apcMiniController
            onClicked: padPopup.open()
        }
    }

    ZqPopup {
        id: padPopup

        // Autoplay goes on to other groups meanwhile.
        onAboutToShow: {
            title = groupPage.visGroup.title
            appObject.groupHotkeyManager.initShortcutItem(groupPage.visGroup.groupId)
        }
        onClosed: appObject.groupHotkeyManager.reset()

        content: ZqHotkeyEditor {
            manager: appObject.groupHotkeyManager
            title: qsTr("Pad")
            assignText: qsTr("Assign Pad")
            clearText: qsTr("Clear Pad")
            prompt: qsTr("Press a pad")
            hint: qsTr("A pad of a MIDI controller")
        }

        buttons: ZqButton {
            text: qsTr("Ok")
            highlighted: true
            onClicked: padPopup.close()
        }
    }

    ZqFontPanel { fontCtrl: appObject.fontCtrl }
}
