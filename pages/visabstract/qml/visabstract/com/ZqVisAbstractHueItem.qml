import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

ZqVisAbstractItemLayout {
    id: item

    ZqColorSlider {
        Layout.fillWidth: true
        uniqueId: "model_" + idSuffix + "_hue"
        title: item.parameter.title
        bindedTarget: item.parameter
        bindedProperty: "value"
    }
}
