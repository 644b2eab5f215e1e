import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What can be imported, as buttons.
Item {
    id: page

    property var importer

    ColumnLayout {
        anchors.centerIn: parent
        width: Math.min(340, parent.width - 2 * zqStyle.contentMargin)
        spacing: zqStyle.spacing

        ZqStateText {
            Layout.fillWidth: true
            Layout.bottomMargin: zqStyle.contentMargin
            text: qsTr("Play your own drawings, pictures and shows.")
        }

        ZqButton {
            Layout.fillWidth: true
            Layout.preferredHeight: zqStyle.bigButtonHeight
            uniqueId: "importButtonPage_import"
            text: qsTr("Import any SVG or ILD file")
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
