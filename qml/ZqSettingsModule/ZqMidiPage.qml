import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The MIDI device that plays the show, and the one whose pads show it.
ZqSetupPage {
    id: page

    readonly property var channels: Array.from({ length: 16 }, (none, i) => qsTr("Channel %1").arg(i + 1))

    objectName: "midiPage"
    title: qsTr("Midi")

    scrollableContent: [
        ZqSettingsGrid {
            ZqLabeledCombobox {
                title: qsTr("Input")
                model: midiHandler.midiInputModel
                textRole: "display"
                currentIndex: midiHandler.currentMidiInputIndex
                onActivated: midiHandler.currentMidiInputIndex = index
            }

            ZqLabeledCombobox {
                title: qsTr("Input channel")
                enabled: midiHandler.currentMidiInputIndex > 0
                model: [qsTr("All Channels")].concat(page.channels)
                currentIndex: midiHandler.currentMidiInputChannelIndex + 1
                onActivated: midiHandler.currentMidiInputChannelIndex = index - 1
            }

            ZqLabeledCombobox {
                title: qsTr("Output")
                model: midiHandler.midiOutputModel
                textRole: "display"
                currentIndex: midiHandler.currentMidiOutputIndex
                onActivated: midiHandler.currentMidiOutputIndex = index
            }

            ZqLabeledCombobox {
                title: qsTr("Output channel")
                enabled: midiHandler.currentMidiOutputIndex > 0
                model: page.channels
                currentIndex: midiHandler.currentMidiOutputChannelIndex
                onActivated: midiHandler.currentMidiOutputChannelIndex = index
            }
        },
        ZqSetupSwitch {
            text: qsTr("Blink current")
            toolTip: qsTr("The pad of the current page, visualizer or effect blinks")
            bindedTarget: apcMiniController
            bindedProperty: "isBlinking"
        },
        ZqSetupHint {
            text: midiHandler.currentMidiInputIndex > 0
                ? qsTr("Right-click a page, a visualizer, an effect, a button or a slider to give it a pad or a fader.")
                : qsTr("Keyboards and pad controllers appear in the lists when you plug them in.")
        }
    ]
}
