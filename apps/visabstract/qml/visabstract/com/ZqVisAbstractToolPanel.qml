import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

RowLayout {
    id: panel

    property var visGenerator

    spacing: zqStyle.spacing

    ZqTextSwitch {
        text: qsTr("Smooth")
        toolTip: qsTr("Glide from one figure to the next")
        bindedTarget: panel.visGenerator
        bindedProperty: "smoothTransformation"
    }

    ZqButton {
        uniqueId: "visAbsGenPage_randomize"
        text: qsTr("Randomize")
        highlighted: true
        onClicked: panel.visGenerator.next()
    }

    ZqButton {
        uniqueId: "visAbsGenPage_save"
        text: qsTr("Save")
        toolTip: qsTr("Save the figure for playlists")
        onClicked: panel.visGenerator.savePreset()
    }
}
