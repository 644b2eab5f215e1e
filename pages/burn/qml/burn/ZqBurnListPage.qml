import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Drawings that are worth burning. A click shows one on the laser, a double click takes it along.
ZqBarPanel {
    id: page

    property var burn
    readonly property var manager: burn.visGroup.manager

    signal closed()

    content: ZqGridViewWrapper {
        anchors.fill: parent
        model: page.manager.model
        columnCount: mainWindow.gridLeftColumns
        currentIndex: page.manager.currentVisualizerIndex
        isActive: page.manager.isActive
        textRole: "nameRole"
        iconRole: "iconRole"
        emptyText: qsTr("The drawings are missing: install the program again.")

        onItemClicked: page.manager.setCurrentVisualizerIndex(index)
        onItemDoubleClicked: {
            page.burn.applyListItem(index)
            page.closed()
        }
    }

    Binding {
        target: page.burn.visGroup
        property: "isActive"
        value: page.visible && appObject.isActive
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqNewButton {
            uniqueId: "global_back"
            source: "qrc:/image/back.svg"
            text: qsTr("Back")
            onClicked: page.closed()
        }

        ZqSetupText { text: qsTr("Double-click a drawing to burn it") }
    }
}
