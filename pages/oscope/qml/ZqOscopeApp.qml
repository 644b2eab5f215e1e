import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

ZqApp {
    id: page

    content: ZqMusicPlaylistPage {
        anchors.fill: parent
        player: appObject.oscope.activeMusicPlayer
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: [qsTr("Harmonies"), qsTr("Drawings")]
            currentIndex: appObject.oscope.mode
            onActivated: appObject.oscope.mode = index
        }
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }
}
