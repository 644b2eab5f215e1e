import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Back to the defaults, and a way to tell the makers what went wrong.
ZqSetupPage {
    objectName: "resetPage"
    title: qsTr("Reset")

    scrollableContent: [
        ZqTitleText { text: qsTr("Settings") },
        ZqStateText {
            Layout.fillWidth: true
            horizontalAlignment: Text.AlignLeft
            text: qsTr("Every setting returns to how it was at the first start, the choice of the sound input too. "
                + "Playlists, drawings and imported files stay.")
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
