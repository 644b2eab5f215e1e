import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0
import ZqSettingsModule 1.0

/// The settings: pages of a stack, listed by title in the bottom bar. A second stack holds what a second projector
/// has of its own.
ZqBarPanel {
    id: settings

    property bool isSecondLaser: false
    readonly property var titles: Array.from({ length: pages.count }, (none, i) => pages.children[i].title)
    readonly property var projectors: setup.multipleProjectors.projectors
    readonly property ZqStackLayout pages: isSecondLaser ? secondPages : firstPages

    onIsSecondLaserChanged: {
        const from = isSecondLaser ? firstPages : secondPages
        const to = isSecondLaser ? secondPages : firstPages
        to.activatePage(from.currentPage.objectName)
        setup.multipleProjectors.currentIndex = isSecondLaser ? 1 : 0
    }

    Connections {
        target: laserController

        function onIsSecondTakenChanged() {
            if (!laserController.isSecondTaken)
                settings.isSecondLaser = false
        }
    }

    content: [
        ZqStackLayout {
            id: firstPages

            anchors.fill: parent
            visible: !settings.isSecondLaser

            ZqImagePage { projector: settings.projectors.get(0) }
            ZqColorBalancePage { projector: settings.projectors.get(0) }
            ZqSafetyZonesPage { projector: settings.projectors.get(0) }
            ZqColorPage { }
            ZqAudioPage { }
            ZqGeneralPage { }
            ZqColorizePage { }
            ZqMidiPage { }
            ZqResetPage { }
        },
        ZqStackLayout {
            id: secondPages

            anchors.fill: parent
            visible: settings.isSecondLaser

            ZqImagePage { projector: settings.projectors.get(1) }
            ZqColorBalancePage { projector: settings.projectors.get(1) }
            ZqSafetyZonesPage { projector: settings.projectors.get(1) }
        }
    ]

    ZqVisibilityDelegate {
        parent: settings.bottomBar.leftPanelLayout
        isVisible: settings.visible

        TabBar {
            id: tabBar

            readonly property bool hasRoom: contentWidth < settings.width - 90

            objectName: "tabs"
            visible: hasRoom
            implicitHeight: zqStyle.panelHeight
            // A bar chooses a tab by itself while they come and go.
            onCountChanged: Qt.callLater(followPages)

            function followPages() { currentIndex = Qt.binding(() => settings.pages.currentIndex) }

            Repeater {
                model: settings.titles

                TabButton {
                    width: implicitWidth
                    text: modelData
                    onClicked: settings.pages.currentIndex = index
                }
            }
        }

        ZqTopCombobox {
            visible: !tabBar.hasRoom
            model: settings.titles
            currentIndex: settings.pages.currentIndex
            onActivated: settings.pages.currentIndex = index
        }
    }

    ZqNewButton {
        parent: settings.bottomBar.rightPanelLayout
        uniqueId: "settings_secondLaser"
        visible: settings.visible && laserController.isSecondTaken && secondPages.count > 0
        text: qsTr("Laser 2")
        isOn: settings.isSecondLaser
        onClicked: settings.isSecondLaser = !settings.isSecondLaser
    }
}
