import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// Lets a slider move by itself.
ZqPopup {
    id: popup

    /// The native side of the slider.
    property var link: null

    readonly property var slider: link ? link.qmlObject : null

    function openFor(sliderObject) {
        link = sliderObject
        range.setValues(link.minMapping, link.maxMapping)
        open()
    }

    function scaleText(fraction) {
        if (!slider || slider.isColorSlider)
            return ""
        const value = slider.from + (slider.to - slider.from) * fraction
        return Math.abs(slider.to - slider.from) > 10 ? Math.round(value) : value.toFixed(2)
    }

    component Direction: ZqNewButton {
        property int mode

        flat: false
        Layout.fillWidth: true
        isOn: !!popup.link && popup.link.mappingDirMode === mode
        onClicked: popup.link.mappingDirMode = mode
    }

    title: slider ? slider.fullTitle : ""

    content: [
        ZqSwitch {
            Layout.fillWidth: true
            text: qsTr("Moves by itself")
            checked: !!popup.link && popup.link.isMapped
            onToggled: popup.link.isMapped = checked
        },
        RowLayout {
            spacing: 16

            RadioButton {
                text: qsTr("Beats")
                checked: !!popup.link && !popup.link.isSeconds
                onClicked: popup.link.isSeconds = false
            }

            RadioButton {
                Layout.fillWidth: true
                text: qsTr("Seconds")
                checked: !!popup.link && popup.link.isSeconds
                onClicked: popup.link.isSeconds = true
            }

            SpinBox {
                visible: !!popup.link && !popup.link.isSeconds
                from: 1
                to: 16
                value: popup.link ? popup.link.beats : 1
                textFromValue: value => value + "x"
                onValueModified: popup.link.beats = value
            }

            SpinBox {
                visible: !!popup.link && popup.link.isSeconds
                from: 1
                to: 600
                value: popup.link ? Math.round(popup.link.seconds * 10) : 10
                textFromValue: value => (value / 10).toFixed(1) + " s"
                onValueModified: popup.link.seconds = value / 10
            }
        },
        RowLayout {
            ZqText { text: popup.scaleText(range.first.value) }

            RangeSlider {
                id: range

                Layout.fillWidth: true
                first.onMoved: popup.link.minMapping = first.value
                second.onMoved: popup.link.maxMapping = second.value

                // Where the slider is.
                Rectangle {
                    x: range.first.handle.width / 2 - 1
                        + (popup.slider ? popup.slider.visualPosition * (parent.width - range.first.handle.width) : 0)
                    anchors.verticalCenter: parent.verticalCenter
                    width: 2
                    height: 20
                    color: zqStyle.textColor
                }
            }

            ZqText { text: popup.scaleText(range.second.value) }
        },
        RowLayout {
            spacing: 8

            Direction {
                mode: ZqSliderBpmMode.Repeat
                source: "qrc:/image/sweep_up.svg"
                toolTip: qsTr("Up, again and again")
            }

            Direction {
                mode: ZqSliderBpmMode.LeftRight
                source: "qrc:/image/leftright/leftright.svg"
                toolTip: qsTr("Up and down")
            }

            Direction {
                mode: ZqSliderBpmMode.Reverse
                source: "qrc:/image/sweep_down.svg"
                toolTip: qsTr("Down, again and again")
            }
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Hotkeys")
            filled: false
            visible: !!popup.slider && popup.slider.hasHotkeys
            onClicked: {
                popup.close()
                mainWindow.sliderValueRequested(popup.link)
            }
        },
        ZqButton {
            text: qsTr("Ok")
            highlighted: true
            onClicked: popup.close()
        }
    ]
}
