import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The choice of font and style of a page that draws text. It stands on the control panel while the page is active.
ColumnLayout {
    id: panel

    property var fontCtrl: appObject ? appObject.fontCtrl : null
    /// Leaves out speed, size and spacing, which only scrolling text has.
    property bool fontStyleOnly: false
    /// There are families to choose from.
    property bool hasFamilies: true
    property bool isVisible: !!appObject && appObject.isActive === true
    property string idPrefix: appObject ? appObject.appId + "_" : ""

    parent: controlPanel.pageLayout
    visible: isVisible && !!fontCtrl && fontCtrl.isActive
    spacing: zqStyle.spacing
    Layout.fillWidth: true

    ZqLabeledCombobox {
        visible: panel.hasFamilies
        title: qsTr("Font")
        model: panel.fontCtrl ? panel.fontCtrl.fontList : []
        currentIndex: panel.fontCtrl ? panel.fontCtrl.currentFontIndex : -1
        onActivated: panel.fontCtrl.currentFontIndex = index
    }

    ZqLabeledCombobox {
        title: qsTr("Style")
        model: panel.fontCtrl ? panel.fontCtrl.styleList : []
        currentIndex: panel.fontCtrl ? panel.fontCtrl.currentStyleIndex : -1
        onActivated: panel.fontCtrl.currentStyleIndex = index
    }

    component FontSlider: ZqSlider {
        Layout.fillWidth: true
        visible: !panel.fontStyleOnly
        bindedTarget: panel.fontCtrl
        uniqueId: panel.idPrefix + bindedProperty
    }

    FontSlider {
        title: qsTr("Speed")
        bindedProperty: "speed"
        toolTip: Math.round(value)
    }

    FontSlider {
        title: qsTr("Size")
        bindedProperty: "textSize"
        toolTip: value.toFixed(1)
    }

    FontSlider {
        title: qsTr("Spacing")
        bindedProperty: "letterSpace"
        toolTip: value.toFixed(1)
    }
}
