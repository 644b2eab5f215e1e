import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "metrics"

ZqApp {
    id: page

    // In the order of `modes`.
    content: ZqStackLayout {
        anchors.fill: parent
        currentIndex: appObject.mode

        ZqFigurePage { mode: appObject.covid }
        ZqFigurePage { mode: appObject.crypto }
        ZqSocialPage { }
        ZqFigurePage { mode: appObject.stock }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            implicitWidth: page.width < 330 ? 120 : 150
            model: appObject.modes
            textRole: "title"
            itemEnabledRole: "isAutoEnabled"
            currentIndex: appObject.mode
            onActivated: appObject.mode = index
        }
    }
}
