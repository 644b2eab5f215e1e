import QtQuick 2.15
import Corvane 1.0
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "clock"

/// The clocks, or the countdown and the stopwatch.
ZqApp {
    id: page

    readonly property bool isTime: appObject.currentType === ZqClock.Time

    content: ZqStackLayout {
        anchors.fill: parent
        currentIndex: appObject.currentType

        ZqVisGroupPage { visGroup: appObject.clockGroup }

        ZqChronographPage { }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            implicitWidth: page.isTime && page.width < 330 ? 120 : 150
            model: [qsTr("Time"), qsTr("Chronograph")]
            currentIndex: appObject.currentType
            onActivated: appObject.currentType = index
        }
    }

    ZqVisibilityDelegate {
        parent: controlPanel.pageLayout
        isVisible: page.visible && page.isTime

        ZqTextSwitch {
            text: qsTr("24 hours")
            bindedTarget: appObject
            bindedProperty: "is24"
        }
    }
}
