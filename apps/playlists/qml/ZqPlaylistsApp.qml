import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

ZqApp {
    id: page

    readonly property var playlists: appObject.groupManager.customVisGroupManager

    appObject: appManager.playlistsApp

    content: ZqVisGroupPage {
        id: groupPage

        anchors.fill: parent
        isVisGroupsPageAvailable: true
        visGroup: appObject.visGroups.get(appObject.currentIndex)
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible && groupPage.isVisGroupsShown

        ZqNewButton {
            uniqueId: "playlistsApp_createCustomGroup"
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
    }

    ZqFontPanel { fontCtrl: appObject.fontCtrl }
}
