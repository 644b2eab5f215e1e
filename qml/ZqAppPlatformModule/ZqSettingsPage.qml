import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The settings: pages of a stack, listed by title in the bottom bar. A second stack holds what a second projector
/// has of its own.
ZqBarPanel {
    id: settings

    property bool isSecondLaser: false
    readonly property ZqStackLayout pages: isSecondLaser ? secondPages : firstPages

    onIsSecondLaserChanged: {
        secondPages.activatePage(firstPages.currentPage.objectName)
        if (setup && setup.multipleProjectors)
            setup.multipleProjectors.currentIndex = isSecondLaser ? 1 : 0
    }

    Connections {
        target: laserController

        function onConnectedDevicesChanged() {
            if (!mainWindow.hasTwoLasers)
                settings.isSecondLaser = false
        }
    }

    content: [
        ZqStackLayout {
            id: firstPages

            anchors.fill: parent
            visible: !settings.isSecondLaser

            ZqResetPage { title: qsTr("Reset") }
        },
        ZqStackLayout {
            id: secondPages

            anchors.fill: parent
            visible: settings.isSecondLaser
        }
    ]

    ZqVisibilityDelegate {
        parent: settings.bottomBar.leftPanelLayout
        isVisible: settings.visible

        TabBar {
            implicitHeight: zqStyle.panelHeight
            currentIndex: settings.pages.currentIndex

            Repeater {
                model: settings.pages.count

                TabButton {
                    width: implicitWidth
                    text: settings.pages.children[index].title
                    onClicked: settings.pages.currentIndex = index
                }
            }
        }
    }

    ZqNewButton {
        parent: settings.bottomBar.rightPanelLayout
        uniqueId: "settings_secondLaser"
        visible: settings.visible && mainWindow.hasTwoLasers && secondPages.count > 0
        text: qsTr("Laser 2")
        checked: settings.isSecondLaser
        onClicked: settings.isSecondLaser = !settings.isSecondLaser
    }
}
