import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Asks which projector is Laser 1 before anybody shines: power and safety zones depend on it.
ZqPopup {
    id: popup

    /// In the order in which the projectors were plugged in; empty where the number doesn't tell one from another.
    property var serialNumbers: []
    readonly property bool isOnly: serialNumbers.length === 1

    /// A hand that was on its way to what lies below has read no question.
    component Answer: ZqButton {
        ZqCover {
            readonly property bool isAsked: popup.visible

            anchors.fill: parent
            onIsAskedChanged: begin()
        }
    }

    title: isOnly ? qsTr("Where does this projector stand?") : qsTr("Which projector is Laser 1?")

    content: [
        ZqText {
            Layout.fillWidth: true
            wrapMode: Text.Wrap
            lineHeight: 1.3
            text: popup.isOnly ? qsTr("Laser 1 and Laser 2 have their own power and safety zones: which ones keep the "
                + "people before it safe?")
                : qsTr("It gets the power and safety zones of Laser 1, and all others get those of Laser 2.")
        },
        Repeater {
            model: popup.isOnly ? [] : popup.serialNumbers

            Answer {
                Layout.fillWidth: true
                text: modelData ? qsTr("Serial number %1").arg(modelData) : qsTr("Plugged in as no. %1").arg(index + 1)
                onClicked: popup.light(index)
            }
        },
        ZqText {
            Layout.fillWidth: true
            visible: !popup.isOnly
            wrapMode: Text.Wrap
            lineHeight: 1.3
            text: qsTr("Not sure? Pull them all out, plug Laser 1 in first, and switch the laser on again: "
                + "it is the first in this list.")
        }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        Answer {
            visible: popup.isOnly
            text: qsTr("Laser 1")
            onClicked: popup.light(0)
        },
        Answer {
            text: popup.isOnly ? qsTr("Laser 2") : qsTr("None of them")
            onClicked: popup.light(-1)
        }
    ]

    function light(index) {
        popup.close()
        laserController.lightWithFirst(index)
    }

    Connections {
        target: laserController

        function onFirstWanted(serialNumbers) {
            popup.serialNumbers = serialNumbers
            popup.open()
        }

        function onPlacesChanged() {
            popup.close()
        }
    }
}
