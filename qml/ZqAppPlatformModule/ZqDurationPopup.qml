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
        const unit = autoPlay.timer.isBeats ? beats : seconds
        unit.checked = true
        fxOnly.checked = autoPlay.isFxOnly
        field.forceActiveFocus()
        field.selectAll()
    }

    function apply() {
        if (field.text !== String(autoPlay.duration) && !autoPlay.setDurationFromString(field.text)) {
            field.forceActiveFocus()
            return
        }
        autoPlay.timer.isBeats = beats.checked
        autoPlay.isFxOnly = fxOnly.checked
        close()
    }

    content: [
        RowLayout {
            spacing: zqStyle.spacing

            ZqNumberField {
                id: field

                Layout.preferredWidth: 90
                maximumLength: 5
                lowest: popup.autoPlay.MIN_DURATION
                highest: popup.autoPlay.MAX_DURATION
                onAccepted: popup.apply()
            }

            RadioButton {
                id: seconds

                text: qsTr("Seconds")
            }

            RadioButton {
                id: beats

                text: qsTr("Beats")
            }
        },
        CheckBox {
            id: fxOnly

            text: qsTr("FX only")
        }
    ]

    buttons: ZqButton {
        text: qsTr("Ok")
        highlighted: true
        enabled: field.acceptableInput
        onClicked: popup.apply()
    }
}
