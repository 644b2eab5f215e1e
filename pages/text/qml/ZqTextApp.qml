import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "text"

ZqApp {
    id: page

    // In the order of `ZqTextMode`.
    content: ZqStackLayout {
        anchors.fill: parent
        currentIndex: appObject.currentService

        ZqTextPage { objectName: "textModeLayout" }
        ZqNewsPage { objectName: "newsModeLayout" }
        ZqRssPage { objectName: "rssModeLayout" }
        ZqSearchPage { objectName: "searchModeLayout" }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: appObject.services
            currentIndex: appObject.currentService
            // Autoplay goes through the user's own texts.
            enabled: !appObject.isAutoMode
            onActivated: appObject.currentService = index
        }
    }

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: appObject
        hasPrevious: appObject.model.length > 1
        hasNext: hasPrevious
    }

    ZqFontPanel { }
}
