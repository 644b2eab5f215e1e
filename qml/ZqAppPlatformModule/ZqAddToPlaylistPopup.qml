import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Puts a visualizer into one of the user's playlists, or into a new one.
ZqPopup {
    id: popup

    property string groupId
    property string visualizerId

    readonly property var playlists: appManager.playlistsApp
        ? appManager.playlistsApp.groupManager.customVisGroupManager : null
    readonly property bool hasPlaylists: !!playlists && playlists.groups.count > 0

    function add(playlist) {
        playlist.addCustomItem(groupId, visualizerId)
        notificationManager.showMessage(qsTr("Added to \"%1\"").arg(playlist.title))
        close()
    }

    title: qsTr("Add to playlist")
    defaultButton: hasPlaylists ? null : createButton

    Connections {
        target: mainWindow

        function onPlaylistRequested(visGroup, visualizerId) {
            popup.groupId = visGroup.groupId
            popup.visualizerId = visualizerId
            popup.open()
        }
    }

    content: [
        ListView {
            Layout.fillWidth: true
            Layout.preferredHeight: Math.min(contentHeight, 320, popup.room.height / 2)
            visible: count > 0
            clip: true
            boundsBehavior: Flickable.StopAtBounds
            model: popup.playlists ? popup.playlists.groups : null

            ScrollBar.vertical: ScrollBar { }

            delegate: ItemDelegate {
                readonly property int length: manager.model.length

                width: ListView.view.width
                height: zqStyle.bigButtonHeight
                text: title
                subText: length === 1 ? qsTr("1 visualizer") : qsTr("%1 visualizers").arg(length)
                onClicked: popup.add(qtObject)
            }
        },
        ZqStateText {
            Layout.fillWidth: true
            visible: !popup.hasPlaylists
            text: qsTr("You have no playlist yet.")
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            id: createButton

            text: qsTr("Create new playlist")
            highlighted: !popup.hasPlaylists
            onClicked: if (popup.playlists.customVisGroupCreator.createCustomGroup())
                popup.add(popup.playlists.groups.get(popup.playlists.groups.count - 1))
        }
    ]
}
