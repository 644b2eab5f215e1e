import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

ZqVisAbstractItemLayout {
    id: item

    ZqSlider {
        Layout.fillWidth: true
        uniqueId: item.controlId
        title: item.parameter.title
        toolTip: item.parameter.text
        bindedTarget: item.parameter
        bindedProperty: "value"
    }
}
