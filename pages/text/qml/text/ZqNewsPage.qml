import QtQuick 2.15
import ZqBaseModule 1.0

/// The sources of headlines.
ZqPage {
    id: page

    readonly property var service: appObject.news

    ZqFeedState {
        id: state

        anchors.horizontalCenter: parent.horizontalCenter
        y: grid.count > 0 ? zqStyle.spacing : (parent.height - height) / 2
        width: Math.min(360, parent.width - 2 * zqStyle.contentMargin)
        service: page.service
        visible: text !== "" && (grid.count === 0 || !page.service.isLoading)
    }

    ZqGridViewWrapper {
        id: grid

        anchors.fill: parent
        anchors.topMargin: state.visible && count > 0 ? state.height + zqStyle.spacing : 0
        model: page.service.items
        currentIndex: page.service.currentIndex
        isActive: page.service.active
        onItemClicked: page.service.chooseItem(index)
    }
}
