import QtQuick 2.15
import QtQml 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "burn"

/// Engraves with a slow beam at full power.
ZqApp {
    id: page

    content: ZqStackLayout {
        id: pages

        anchors.fill: parent

        ZqBurnMulti {
            objectName: "burnApp_multiPage"
            burn: appObject.multiBurn
            onListRequested: pages.activatePage("burnApp_listPage")
        }

        ZqBurnListPage {
            objectName: "burnApp_listPage"
            burn: appObject.multiBurn
            onClosed: pages.activatePage("burnApp_multiPage")
        }
    }

    Connections {
        target: appObject

        function onIsActiveChanged() { pages.activatePage("burnApp_multiPage") }
    }

    // It burns what the page on show has on the laser.
    Shortcut {
        sequence: "Ctrl+B"
        enabled: appObject.multiBurn.shortcutEnabled
        onActivated: appManager.setActiveAppById(appObject.appId)
    }

    // A burn has all of the laser's colours.
    Binding {
        target: controlPanel
        property: "isHueShown"
        value: false
        when: appObject.isActive
        restoreMode: Binding.RestoreBindingOrValue
    }

    Binding {
        target: controlPanel
        property: "isPlaceHeld"
        value: true
        when: appObject.multiBurn.isRunning
        restoreMode: Binding.RestoreBindingOrValue
    }

    ZqVisibilityDelegate {
        parent: controlPanel.laserLayout
        isVisible: page.visible

        ColumnLayout {
            Layout.fillWidth: true
            enabled: !appObject.multiBurn.isRunning
            spacing: zqStyle.spacing

            ZqBurnPlaceRow {
                title: qsTr("X-Axis")
                sliderId: "burn_xAxis"
                position: "positionXValue"
                flipId: "burnApp_flipX"
                flip: "isFlipX"
                flipIcon: "qrc:/image/flip_x.svg"
                flipText: qsTr("Flip Image Horizontally")
            }

            ZqBurnPlaceRow {
                title: qsTr("Y-Axis")
                sliderId: "burn_yAxis"
                position: "positionYValue"
                flipId: "burnApp_flipY"
                flip: "isFlipY"
                flipIcon: "qrc:/image/flip_y.svg"
                flipText: qsTr("Flip Image Vertically")
            }
        }
    }
}
