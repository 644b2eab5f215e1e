import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A control of one parameter, and the lock that keeps its value.
RowLayout {
    id: item

    /// From the panel.
    readonly property var parameter: modelObject
    readonly property string controlId: "visAbstObj_" + idSuffix + "_" + parameter.id
    default property alias control: place.data

    spacing: zqStyle.spacing

    ColumnLayout {
        id: place

        Layout.fillWidth: true
        enabled: !item.parameter.locked
    }

    ZqShadowImageButton {
        Layout.alignment: Qt.AlignBottom
        uniqueId: item.controlId + "_lockButton"
        source: "qrc:/image/lock.svg"
        toolTip: qsTr("Lock control")
        flat: true
        isOn: item.parameter.locked
        onClicked: item.parameter.locked = !item.parameter.locked
    }
}
