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

    /// What the second projector shows in place of a page that both share. From there the way back leads to that page.
    property Item standIn: null

    onIsSecondLaserChanged: {
        if (isSecondLaser)
            standIn = secondPages.activatePage(firstPages.currentPage.objectName) ? null : secondPages.currentPage
        else if (secondPages.currentPage !== standIn)
            firstPages.activatePage(secondPages.currentPage.objectName)
        setup.multipleProjectors.currentIndex = isSecondLaser ? 1 : 0
    }

    // Not at once: a cable slips, and the hand that moves a zone of Laser 2 would go on with one of Laser 1.
    onVisibleChanged: if (visible && !laserController.isSecondTaken) isSecondLaser = false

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

        // In two rows where one is too long: all pages are in sight.
        Flow {
            id: tabs

            readonly property real room: settings.width - 90
            readonly property real length: Array.from(children).reduce(
                (sum, tab) => sum + (tab.text ? tab.implicitContentWidth + 24 : 0), 0)
            readonly property bool isWrapped: length > room

            objectName: "tabs"
            Layout.preferredWidth: isWrapped ? room : length

            Repeater {
                model: settings.titles

                TabButton {
                    implicitHeight: tabs.isWrapped ? 28 : zqStyle.panelHeight
                    horizontalPadding: tabs.isWrapped ? 6 : 12
                    text: modelData
                    checked: settings.pages.currentIndex === index
                    onClicked: settings.pages.currentIndex = index
                }
            }
        }
    }

    ZqNewButton {
        parent: settings.bottomBar.rightPanelLayout
        uniqueId: "settings_secondLaser"
        isSingle: true
        visible: settings.visible && (laserController.isSecondTaken || settings.isSecondLaser) && secondPages.count > 0
        text: qsTr("Laser 2")
        // As a mere word it would read as the title of what Laser 1 has.
        flat: false
        isOn: settings.isSecondLaser
        onClicked: settings.isSecondLaser = !settings.isSecondLaser
    }
}
