import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Offers a newer version.
ZqPopup {
    id: popup

    property string version

    content: ZqText {
        Layout.fillWidth: true
        wrapMode: Text.Wrap
        lineHeight: 1.3
        text: qsTr("New version %1 is available. \nDo you want to update?").arg(popup.version)
    }

    buttons: [
        ZqButton {
            text: qsTr("No")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            text: qsTr("Yes")
            highlighted: true
            onClicked: {
                appCore.updateChecker.downloadUpdate()
                popup.close()
            }
        }
    ]

    Connections {
        target: appCore.updateChecker

        // Neither a show nor a match is the time for it. The next check asks again.
        function onUpdateAvailable(version) {
            if (mainWindow.laser.isOn || mainWindow.matchCount > 0)
                return
            popup.version = version
            popup.open()
        }
    }
}
