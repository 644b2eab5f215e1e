import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What can be imported, as buttons. Files may also be dropped here.
DropArea {
    id: page

    property var importer

    onEntered: drag.accepted = drag.hasUrls
    // Whoever drops them waits until this returns.
    onDropped: {
        const urls = drop.urls.map(url => url)
        Qt.callLater(() => importer.importUrls(urls))
    }

    Rectangle {
        anchors.fill: parent
        anchors.margins: zqStyle.contentMargin
        visible: page.containsDrag
        color: zqStyle.chosenColor
        radius: zqStyle.popupRadius
        border.width: 1.5
        border.color: zqStyle.accentColor
    }

    ColumnLayout {
        anchors.centerIn: parent
        width: Math.min(340, parent.width - 2 * zqStyle.contentMargin)
        spacing: zqStyle.spacing

        ZqStateText {
            Layout.fillWidth: true
            Layout.bottomMargin: zqStyle.contentMargin
            text: qsTr("Play your own drawings, pictures and shows.\nDrop files here, or choose them.")
        }

        ZqButton {
            Layout.fillWidth: true
            Layout.preferredHeight: zqStyle.bigButtonHeight
            uniqueId: "importButtonPage_import"
            text: qsTr("Import any SVG, ILD or picture file")
            highlighted: true
            onClicked: page.importer.importFile()
        }

        ZqButton {
            Layout.fillWidth: true
            Layout.preferredHeight: zqStyle.bigButtonHeight
            uniqueId: "importButtonPage_importFolder"
            text: qsTr("Import folder with SVG animation")
            onClicked: folderPopup.open()
        }

        ZqButton {
            Layout.fillWidth: true
            Layout.topMargin: zqStyle.spacing
            uniqueId: "importButtonPage_openFolder"
            text: qsTr("Open import file location")
            onClicked: appObject.openImportFolder()
        }

        ZqButton {
            Layout.fillWidth: true
            uniqueId: "importButtonPage_laserLogoDesign"
            text: qsTr("Laser logo design")
            onClicked: appObject.openLogoDesign()
        }
    }

    ZqImportSvgPopup {
        id: folderPopup

        importer: page.importer
    }
}
