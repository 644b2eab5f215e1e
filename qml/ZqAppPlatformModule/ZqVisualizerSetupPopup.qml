import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0
import ZqSettingsModule 1.0

/// What the user gives a single visualizer: a time on stage, an effect and a hotkey. Every change acts at once.
ZqPopup {
    id: popup

    readonly property var visSetup: appCore.visSetup
    readonly property var autoPlay: autoPlayCtrl.global
    readonly property int switchWidth: 170

    width: 440
    title: visSetup.visTitle
    onClosed: {
        hotkeyManager.reset()
        visSetup.reset()
    }

    Connections {
        target: mainWindow

        function onVisualizerSetupRequested(visGroup, visualizerId) {
            popup.visSetup.setVisualizer(visGroup.groupId, visualizerId)
            hotkeyManager.initShortcutItem(popup.visSetup.visId, mainWindow.hotkeyTypes.visualizer)
            durationField.text = popup.visSetup.duration
            popup.open()
        }
    }

    content: [
        GridLayout {
            columns: 2
            columnSpacing: zqStyle.contentMargin
            rowSpacing: zqStyle.spacing

            ZqSwitch {
                Layout.preferredWidth: popup.switchWidth
                text: qsTr("Assign Duration")
                checked: popup.visSetup.isDurationAssigned
                onToggled: popup.visSetup.setIsDurationAssigned(checked)
            }

            RowLayout {
                enabled: popup.visSetup.isDurationAssigned
                spacing: zqStyle.spacing

                ZqNumberField {
                    id: durationField

                    Layout.preferredWidth: 90
                    opacity: enabled ? 1 : 0.45
                    maximumLength: 4
                    lowest: popup.autoPlay.MIN_DURATION
                    highest: popup.autoPlay.MAX_DURATION
                    onTextEdited: if (acceptableInput) popup.visSetup.setDuration(text)
                    onActiveFocusChanged: if (!acceptableInput) text = popup.visSetup.duration
                }

                ZqSetupText {
                    Layout.fillWidth: true
                    text: qsTr("Seconds")
                }
            }

            ZqSwitch {
                Layout.preferredWidth: popup.switchWidth
                text: qsTr("Assign Effect")
                checked: popup.visSetup.isEffectAssigned
                onToggled: popup.visSetup.setIsEffectAssigned(checked)
            }

            ZqCombobox {
                Layout.fillWidth: true
                enabled: popup.visSetup.isEffectAssigned
                model: popup.visSetup.effects
                currentIndex: popup.visSetup.effectIndex
                onActivated: popup.visSetup.setEffectIndex(index)
            }
        },
        ZqHotkeyEditor { manager: hotkeyManager }
    ]

    defaultButton: doneButton
    buttons: ZqButton {
        id: doneButton

        text: qsTr("Ok")
        highlighted: true
        onClicked: popup.close()
    }
}
