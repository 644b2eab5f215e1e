import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Finds posts.
ZqPage {
    id: page

    readonly property var service: appObject.search

    scrollableContent: [
        ZqTextField {
            id: field

            Layout.fillWidth: true
            placeholderText: qsTr("Search")
            onAccepted: if (okButton.enabled) okButton.press()
        },

        ZqButton {
            id: okButton

            uniqueId: "textApp_searchOk"
            text: qsTr("OK")
            highlighted: true
            enabled: field.text.trim() !== ""
            onClicked: page.service.search(field.text)
        },

        ZqFeedState {
            Layout.topMargin: zqStyle.contentMargin
            service: page.service
            busyText: qsTr("Searching...")
        }
    ]
}
