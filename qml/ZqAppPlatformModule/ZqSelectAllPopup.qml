import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Lets autoplay visit all items of a list, or none.
ZqPopup {
    id: popup

    property var manager

    function openFor(listManager) {
        manager = listManager
        open()
    }

    title: qsTr("Autoplay visits")

    content: RowLayout {
        spacing: 8

        ZqButton {
            Layout.fillWidth: true
            text: qsTr("Select none")
            onClicked: popup.manager.setEnabledAll(false)
        }

        ZqButton {
            Layout.fillWidth: true
            text: qsTr("Select all")
            onClicked: popup.manager.setEnabledAll(true)
        }
    }

    buttons: ZqButton {
        text: qsTr("Ok")
        highlighted: true
        onClicked: popup.close()
    }
}
