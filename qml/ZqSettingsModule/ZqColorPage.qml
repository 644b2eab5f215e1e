import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// Colours of the whole output.
ZqSetupPage {
    id: page

    readonly property var hueColor: setup.hueColor

    component ModeSlider: ZqColorSlider {
        property int mode

        Layout.fillWidth: true
        enabled: !page.hueColor.isTarsel && !appCore.fxManager.isBlocked
        opacity: page.hueColor.mode === mode && value !== -1 ? 1 : zqStyle.idleOpacity
        toolTip: value < 0 ? qsTr("Off") : ""
        uniqueId: "color_" + bindedProperty
        bindedTarget: page.hueColor
    }

    objectName: "colorPage"
    title: qsTr("Color")

    scrollableContent: [
        ZqSetupSwitch {
            text: qsTr("TarselCube")
            toolTip: qsTr("One green for the cube projector")
            bindedTarget: page.hueColor
            bindedProperty: "isTarsel"
        },
        ModeSlider {
            title: qsTr("Hue")
            mode: ZqHueColorMode.Hue
            bindedProperty: "hueValue"
        },
        ModeSlider {
            title: qsTr("Mono Color")
            mode: ZqHueColorMode.Color
            bindedProperty: "colorValue"
        },
        ModeSlider {
            title: qsTr("Shift Color")
            mode: ZqHueColorMode.ColorShift
            bindedProperty: "colorShiftValue"
        },
        ZqSettingsGrid {
            columns: 3

            Repeater {
                model: ["R", "G", "B"]

                ZqSetupSlider {
                    title: qsTr("Fader") + " " + modelData
                    unit: "%"
                    uniqueId: "color_fader" + modelData
                    bindedTarget: setup.colorFader
                    bindedProperty: modelData.toLowerCase() + "Value"
                }
            }
        },
        ZqButton {
            uniqueId: "color_reset"
            text: qsTr("Reset settings")
            onClicked: setup.restoreColor(true)
        }
    ]
}
