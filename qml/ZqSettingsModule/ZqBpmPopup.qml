import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import QtQml 2.15
import ZqBaseModule 1.0

/// The tempo of the show: detected, set or tapped.
ZqPopup {
    id: popup

    readonly property var bpm: setup.bpm

    title: qsTr("BPM")
    onOpened: if (bpm.isManualBpm) tapButton.forceActiveFocus()

    content: [
        RowLayout {
            spacing: 16

            ColumnLayout {
                Layout.fillWidth: true
                spacing: 0

                RadioButton {
                    Layout.fillWidth: true
                    text: qsTr("Auto BPM")
                    checked: !popup.bpm.isManualBpm
                    onClicked: popup.bpm.isManualBpm = false
                }

                RadioButton {
                    Layout.fillWidth: true
                    text: qsTr("Manual BPM")
                    checked: popup.bpm.isManualBpm
                    onClicked: {
                        popup.bpm.isManualBpm = true
                        tapButton.forceActiveFocus()
                    }
                }
            }

            ZqText {
                visible: !popup.bpm.isManualBpm
                text: popup.bpm.bpm.toFixed(2)
                font.pixelSize: zqStyle.titleSize
            }

            ZqNumberField {
                id: field

                /// Holds what the user types, not the tempo.
                property bool isEdited: false

                Layout.preferredWidth: 84
                visible: popup.bpm.isManualBpm
                horizontalAlignment: TextInput.AlignHCenter
                maximumLength: 6
                lowest: popup.bpm.min_manualBpm
                highest: popup.bpm.max_manualBpm
                decimals: 2
                onTextEdited: isEdited = true
                onEditingFinished: {
                    if (isEdited)
                        popup.bpm.manualBpm = Number(text)
                    isEdited = false
                }
                // Enter also ends what can't be a tempo: the one that holds is shown again.
                Keys.priority: Keys.AfterItem
                Keys.onReturnPressed: tapButton.forceActiveFocus()
                Keys.onEnterPressed: tapButton.forceActiveFocus()
                onActiveFocusChanged: {
                    if (activeFocus)
                        Qt.callLater(selectAll)
                    else
                        isEdited = false
                }

                Binding on text {
                    when: !field.isEdited
                    restoreMode: Binding.RestoreNone
                    value: popup.bpm.bpm.toFixed(2)
                }
            }

            ZqBeatSquare { cycle: popup.bpm.cycle }
        },
        ZqSlider {
            Layout.fillWidth: true
            visible: !popup.bpm.isManualBpm
            title: qsTr("Speed")
            toolTip: Math.round(value) + "%"
            uniqueId: "bpm_speed"
            bindedTarget: popup.bpm
            bindedProperty: "bpmModifier"
        },
        ZqSlider {
            Layout.fillWidth: true
            visible: popup.bpm.isManualBpm
            title: qsTr("Manual BPM")
            toolTip: Number(value.toFixed(2))
            stepSize: 1
            focusPolicy: Qt.StrongFocus
            uniqueId: "bpm_manual"
            hasMapping: false // the beat would end at 0, and never come back
            bindedTarget: popup.bpm
            bindedProperty: "manualBpm"
        },
        RowLayout {
            visible: popup.bpm.isManualBpm
            spacing: 8

            // The tempo is in the moment of the press, not in that of the release.
            ZqButton {
                id: tapButton

                Layout.fillWidth: true
                implicitHeight: 56
                text: qsTr("Tap")
                focusPolicy: Qt.StrongFocus
                highlighted: popup.bpm.isTapBpm
                onPressed: popup.bpm.tap()
            }

            ZqButton {
                implicitHeight: 56
                text: qsTr("Resync")
                toolTip: qsTr("Now is the first beat of a bar")
                onPressed: popup.bpm.resync()
            }
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Clear BPM links")
            toolTip: qsTr("Stop the sliders that move with the beat")
            filled: false
            onClicked: setup.sliderManager.resetBpmLinks()
        },
        ZqButton {
            text: qsTr("Ok")
            highlighted: true
            onClicked: popup.close()
        }
    ]
}
