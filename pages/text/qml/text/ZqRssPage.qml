import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Finds a feed, or takes its address.
ZqPage {
    id: page

    readonly property var service: appObject.rss

    scrollableContent: [
        ZqTitleText { text: qsTr("Text") },

        ZqFeedState {
            service: page.service
            text: service.isLoading ? qsTr("Loading...") : service.isSearching ? qsTr("Searching...") : service.errorText
        },

        ZqTextField {
            id: field

            Layout.fillWidth: true
            placeholderText: qsTr("search term or RSS address")
            onAccepted: if (searchButton.enabled) searchButton.press()
        },

        ZqButton {
            id: searchButton

            uniqueId: "textApp_searchFeed"
            text: qsTr("Search")
            highlighted: true
            enabled: field.text.trim() !== ""
            onClicked: page.service.searchFeed(field.text)
        },

        ZqCombobox {
            Layout.fillWidth: true
            model: page.service.items
            emptyText: qsTr("No feed yet")
            enabled: count > 0
            currentIndex: page.service.currentIndex
            onActivated: page.service.chooseItem(index)
        }
    ]
}
