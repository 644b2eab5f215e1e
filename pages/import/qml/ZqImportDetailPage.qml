import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Settles how much of a picture the laser draws; the laser shows each step.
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
            text: qsTr("The laser shows your picture as lines.\nMore detail takes more of them.")
        }

        ZqSlider {
            Layout.fillWidth: true
            title: qsTr("Detail")
            toolTip: Math.round(value) + "%"
            uniqueId: "import_detail"
            bindedTarget: page.importer
            bindedProperty: "quality"
        }

        RowLayout {
            Layout.alignment: Qt.AlignRight
            spacing: 8

            ZqButton {
                text: qsTr("Reset")
                filled: false
                onClicked: page.importer.reset()
            }

            ZqButton {
                text: qsTr("Save")
                highlighted: true
                onClicked: page.importer.save()
            }
        }
    }
}
