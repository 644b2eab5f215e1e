import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A key that sets a slider to a value, and a MIDI control that moves it: the pop-up closes when one is touched.
ZqPopup {
    id: popup

    /// The slider in QML.
    property var slider: null

    function openFor(sliderObject) {
        slider = sliderObject.qmlObject
        loadHotkey()
        sliderHotkeyManager.initShortcutItem(slider.uniqueId)
        open()
    }

    function loadHotkey() {
        if (slider)
            hotkeyManager.initShortcutItem(slider.uniqueId, mainWindow.hotkeyTypes.sliderValue)
    }

    function offerValue() {
        if (hotkeyManager.isSetMode)
            hotkeyManager.setData(String(Number(slider.value.toFixed(3))))
    }

    onClosed: {
        slider = null
        hotkeyManager.reset()
        sliderHotkeyManager.reset()
    }

    // The key gets the value of the moment in which it is pressed. Without a key the old value stays.
    Connections {
        target: popup.slider

        function onValueChanged() { popup.offerValue() }
    }

    Connections {
        target: popup.slider ? hotkeyManager : null

        function onIsSetModeChanged(isSetMode) {
            if (isSetMode)
                popup.offerValue()
            else
                Qt.callLater(popup.loadHotkey)
        }
    }

    content: [
        // A new copy for each slider: one that turns to another would write into it what its limits left of the value.
        Repeater {
            model: popup.slider ? [popup.slider] : []

            ZqSliderCopy {
                Layout.fillWidth: true
                original: modelData
            }
        },
        ZqHotkeyEditor {
            Layout.topMargin: 4
            manager: hotkeyManager
            title: hotkeyManager.shortcut ? qsTr("Sets the slider to %1").arg(hotkeyManager.data)
                : qsTr("Sets the slider to this value")
        },
        ZqHotkeyEditor {
            Layout.topMargin: 4
            manager: sliderHotkeyManager
            title: qsTr("MIDI control")
            clearText: qsTr("Clear Control")
            prompt: qsTr("Move a control")
            hint: qsTr("A knob or fader of a MIDI controller")
            prefix: "#"
            hasColors: false
            takesBackspace: false
            assignWindow: popup
        }
    ]

    buttons: ZqButton {
        text: qsTr("Ok")
        highlighted: true
        onClicked: popup.close()
    }
}
