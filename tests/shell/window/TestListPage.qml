import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// A list to play from, as most pages are.
ZqApp {
    id: page

    property int chosen: 1

    function next() { ++chosen }
    function previous() { --chosen }

    content: ZqGridViewWrapper {
        anchors.fill: parent
        model: ["alpha", "beta", "gamma", "delta"]
        currentIndex: page.chosen
        onItemClicked: page.chosen = index
    }

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: page
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }
}
