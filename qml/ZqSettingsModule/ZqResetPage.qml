import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Back to the defaults, and a way to tell the makers what went wrong.
ZqSetupPage {
    objectName: "resetPage"
    title: qsTr("Reset")

    scrollableContent: [
        ZqTitleText { text: qsTr("Settings") },
        ZqSetupHint {
            text: qsTr("Both projectors lose their calibration and their safety zones, and return to full power. Tempo, "
                + "colors, audio and the general switches return to their defaults. Hotkeys, playlists and imported "
                + "files stay.")
        },
        ZqButton {
            uniqueId: "settings_reset"
            text: qsTr("Reset settings to default")
            onClicked: resetSettings()
        },
        ZqTitleText {
            Layout.topMargin: 24
            text: qsTr("Help")
        },
        ZqButton {
            uniqueId: "settings_reportBug"
            text: qsTr("Report a bug")
            onClicked: reportBug()
        }
    ]
}
