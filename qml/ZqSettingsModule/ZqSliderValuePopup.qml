import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A key that sets a slider to a value, and a MIDI control that moves it.
ZqPopup {
    id: popup

    /// The slider in QML.
    property var slider: null

    function openFor(sliderObject) {
        slider = sliderObject.qmlObject
        hotkeyManager.initShortcutItem(slider.uniqueId, mainWindow.hotkeyTypes.sliderValue)
        sliderHotkeyManager.initShortcutItem(slider.uniqueId)
        open()
    }

    onClosed: {
        hotkeyManager.reset()
        sliderHotkeyManager.reset()
    }

    content: [
        ZqSliderCopy {
            Layout.fillWidth: true
            original: popup.slider
        },
        ZqHotkeyEditor {
            Layout.topMargin: 4
            manager: hotkeyManager
            title: hotkeyManager.shortcut ? qsTr("Sets the slider to %1").arg(hotkeyManager.data)
                : qsTr("Sets the slider to this value")
            onAboutToAssign: hotkeyManager.setData(String(Number(popup.slider.value.toFixed(3))))
        },
        ZqHotkeyEditor {
            Layout.topMargin: 4
            manager: sliderHotkeyManager
            title: qsTr("MIDI control")
            assignText: qsTr("Assign Control")
            prompt: qsTr("Move a control")
            prefix: "#"
            hasColors: false
        }
    ]

    buttons: ZqButton {
        text: qsTr("Ok")
        highlighted: true
        onClicked: popup.close()
    }
}
