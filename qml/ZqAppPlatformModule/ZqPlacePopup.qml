import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Asks where a projector stands before anybody shines, as nobody is Laser 1: power and safety zones depend on it.
ZqPopup {
    id: popup

    property string serialNumber

    title: qsTr("Where does this projector stand?")

    content: ZqText {
        Layout.fillWidth: true
        wrapMode: Text.Wrap
        lineHeight: 1.3
        text: (laserController.connectedDevices === 1 ? qsTr("It was the second of two, and is alone now.")
            : popup.serialNumber ? qsTr("Its serial number is %1, and nobody is Laser 1 now.").arg(popup.serialNumber)
            : qsTr("It has no serial number, and nobody is Laser 1 now."))
            + " " + qsTr("Laser 1 and Laser 2 have their own power and safety zones: which ones keep the people before "
            + "it safe?")
    }

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            text: qsTr("Laser 1")
            onClicked: popup.light(0)
        },
        ZqButton {
            text: qsTr("Laser 2")
            onClicked: popup.light(1)
        }
    ]

    function light(place) {
        popup.close()
        laserController.lightAt(place)
    }

    Connections {
        target: laserController

        function onPlaceWanted(serialNumber) {
            popup.serialNumber = serialNumber
            popup.open()
        }
    }
}
