import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

ZqApp {
    id: page

    readonly property var importer: appObject.visGroup.importer

    content: ZqStackLayout {
        anchors.fill: parent
        currentIndex: page.importer.processingAvailable ? 1 : 0

        ZqImportButtonPage { importer: page.importer }
        ZqImportDetailPage { importer: page.importer }
    }

    // The new entry is shown where it can be played, unless the user has gone elsewhere.
    Connections {
        target: page.importer

        function onSaved(visId) {
            if (!appObject.isActive || !appManager.playlistsApp)
                return
            appObject.visGroup.manager.setCurrentVisualizer(visId)
            appManager.playlistsApp.openGroup(appObject.visGroup.groupId)
            appManager.setActiveApp(appManager.playlistsApp)
        }
    }
}
