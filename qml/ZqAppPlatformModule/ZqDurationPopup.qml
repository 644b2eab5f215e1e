import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// How long autoplay stays on an item.
ZqPopup {
    id: popup

    readonly property var autoPlay: autoPlayCtrl.global

    title: qsTr("Autoplay")
    onAboutToShow: {
        field.text = autoPlay.duration
        field.forceActiveFocus()
        field.selectAll()
    }

    function apply() {
        if (field.text === String(autoPlay.duration) || autoPlay.setDurationFromString(field.text))
            close()
        else
            field.forceActiveFocus()
    }

    content: [
        RowLayout {
            spacing: zqStyle.spacing

            ZqTextField {
                id: field

                Layout.preferredWidth: 90
                maximumLength: 5
                validator: DoubleValidator {
                    bottom: popup.autoPlay.MIN_DURATION
                    top: popup.autoPlay.MAX_DURATION
                    notation: DoubleValidator.StandardNotation
                }
                onAccepted: popup.apply()
            }

            RadioButton {
                text: qsTr("Seconds")
                checked: !popup.autoPlay.timer.isBeats
                onClicked: popup.autoPlay.timer.isBeats = false
            }

            RadioButton {
                text: qsTr("Beats")
                checked: popup.autoPlay.timer.isBeats
                onClicked: popup.autoPlay.timer.isBeats = true
            }
        },
        CheckBox {
            text: qsTr("FX only")
            checked: popup.autoPlay.isFxOnly
            onClicked: popup.autoPlay.isFxOnly = checked
        }
    ]

    buttons: ZqButton {
        text: qsTr("Ok")
        highlighted: true
        enabled: field.acceptableInput
        onClicked: popup.apply()
    }
}
