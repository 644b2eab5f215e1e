import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Every control once.
ZqApp {
    id: page

    scrollableContent: [
        ZqTitleText { text: "Controls" },
        ZqTextField {
            objectName: "field"
            placeholderText: "Enter Text Here"
        },
        ZqSlider {
            Layout.fillWidth: true
            uniqueId: "test_order"
            title: "Amount"
            toolTip: Math.round(value)
            bindedTarget: appObject
            bindedProperty: "amount"
        },
        ZqColorSlider { title: "Hue" },
        ZqSwitch {
            text: "Sound"
            bindedTarget: appObject
            bindedProperty: "isAutoSoundEnabled"
        },
        ZqLabeledCombobox {
            title: "Choice"
            model: ["one", "two"]
        },
        ZqTextSwitch { text: "Switch" },
        ZqTextArea { text: "Lines" },
        ZqKeyValueLayout {
            key: "Key"
            value: "Value"
        },
        ZqButtonSeparator { horizontal: true },
        ZqButton { text: "Button" },
        ZqShadowImageButton { source: "qrc:/image/close.svg" },
        CheckBox { text: "Check" },
        RadioButton { text: "Radio" },
        SpinBox { },
        ProgressBar { value: 0.5 },
        RangeSlider { }
    ]

    ZqVisibilityDelegate {
        parent: controlPanel.pageLayout
        isVisible: page.visible

        ZqTopCombobox { model: ["one", "two"] }
    }
}
