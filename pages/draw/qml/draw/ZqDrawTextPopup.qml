import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Asks for a text to draw where the pointer is.
ZqPopup {
    id: popup

    function add() {
        if (!appObject.canvas.addText(field.text, size.value, font.currentIndex))
            return
        field.clear()
        close()
    }

    title: qsTr("Add Text")
    onOpened: field.forceActiveFocus()

    content: [
        ZqTextField {
            id: field

            Layout.fillWidth: true
            placeholderText: qsTr("Add Text")
            onAccepted: popup.add()
        },
        ZqUndrawnLetters {
            entry: field.text
            fontIndex: font.currentIndex
        },
        ZqSlider {
            id: size

            Layout.fillWidth: true
            title: qsTr("Size")
            toolTip: value.toFixed(1)
            from: 0.5
            to: 5
            value: 1
        },
        ZqLabeledCombobox {
            id: font

            title: qsTr("Font")
            model: appObject.fontList
            onActivated: currentIndex = index
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            text: qsTr("Add")
            highlighted: true
            enabled: field.text.trim() !== ""
            onClicked: popup.add()
        }
    ]
}
