import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

ColumnLayout {
    id: panel

    property var visGenerator

    spacing: zqStyle.spacing

    RowLayout {
        spacing: zqStyle.spacing

        ZqButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            uniqueId: "visAbsGenPage_randomize"
            isRepeatable: true
            text: qsTr("Randomize")
            highlighted: true
            onClicked: panel.visGenerator.next()
        }

        ZqButton {
            Layout.fillWidth: true
            Layout.preferredWidth: 1
            uniqueId: "visAbsGenPage_save"
            text: qsTr("Save")
            toolTip: qsTr("Save the figure for playlists")
            onClicked: panel.visGenerator.savePreset()
        }
    }

    ZqTextSwitch {
        text: qsTr("Smooth changes")
        toolTip: qsTr("Glide from one figure to the next")
        bindedTarget: panel.visGenerator
        bindedProperty: "smoothTransformation"
    }
}
