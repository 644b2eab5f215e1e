import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The parameters of one generator: a panel for each of its elements, for colour and for audio, and a box that
/// chooses one.
ColumnLayout {
    id: page

    property var localModel
    property string idSuffix: "comvispage"

    spacing: 20

    ZqCombobox {
        id: panelBox

        Layout.fillWidth: true
        model: page.localModel.modes
    }

    Repeater {
        model: page.localModel.panels

        ZqVisAbstractPanel {
            Layout.fillWidth: true
            visible: index === panelBox.currentIndex
            idSuffix: page.idSuffix + modelData.id
            parameters: modelData.parameters
        }
    }
}
