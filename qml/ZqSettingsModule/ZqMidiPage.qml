import QtQuick 2.15
import ZqBaseModule 1.0

/// The place of the MIDI settings.
ZqSetupPage {
    objectName: "midiPage"
    title: qsTr("Midi")

    ZqStateText {
        anchors.centerIn: parent
        width: Math.min(400, parent.width - 2 * zqStyle.contentMargin)
        text: qsTr("This build has no MIDI settings yet.")
    }
}
