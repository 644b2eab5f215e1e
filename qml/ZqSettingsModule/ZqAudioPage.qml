import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What the show makes of silence.
ZqSetupPage {
    objectName: "audioPage"
    title: qsTr("Audio")

    scrollableContent: [
        ZqSetupSlider {
            title: qsTr("Soundgate")
            uniqueId: "audio_soundgate"
            bindedTarget: setup
            bindedProperty: "soundgate"
        },
        ZqSetupHint {
            Layout.bottomMargin: 12
            text: qsTr("Quieter sound counts as silence.")
        },
        ZqSetupSwitch {
            text: qsTr("Laser off when no sound")
            bindedTarget: setup
            bindedProperty: "isSoundLevelFilterEnabled"
        },
        ZqSetupSlider {
            enabled: setup.isSoundLevelFilterEnabled
            title: qsTr("Sound Level")
            uniqueId: "audio_soundLevel"
            bindedTarget: setup
            bindedProperty: "soundLevelBorder"
        }
    ]
}
