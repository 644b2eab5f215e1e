import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A control for each parameter: a box for those that have a list, else a slider.
ColumnLayout {
    id: panel

    property var parameters
    property string idSuffix

    spacing: zqStyle.spacing

    Repeater {
        model: panel.parameters

        Loader {
            readonly property var modelObject: modelData
            readonly property string idSuffix: panel.idSuffix

            Layout.fillWidth: true
            sourceComponent: modelObject.valueList.length > 0 ? boxItem
                : modelObject.id === "hueSlider" ? hueItem : sliderItem
        }
    }

    Component {
        id: boxItem

        ZqVisAbstractComboboxItem { }
    }

    Component {
        id: hueItem

        ZqVisAbstractHueItem { }
    }

    Component {
        id: sliderItem

        ZqVisAbstractItem { }
    }
}
