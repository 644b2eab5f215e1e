import QtQuick 2.15
import ZqBaseModule 1.0

/// Every page of the program, of which one is shown. The others are built after the window stands, one by one, so
/// that it opens at once and always answers.
Item {
    id: stack

    readonly property var currentApp: appManager.currentApp
    readonly property string title: currentApp ? currentApp.title : ""
    /// Pages up to this row are built or under way.
    property int builtCount: 0
    property bool isComplete: false

    activeFocusOnTab: activeFocus // Tab leads on from here, and never here

    /// Shows the page of that id; false when there is none, or the user stays on the one on show.
    function activatePage(appId) { return appManager.setActiveAppById(appId) }

    // Steps of autoplay change the page behind the settings and the effects, and leave those open.
    Connections {
        target: appManager

        function onPageOpened() {
            center.showPages()
            mainWindow.isEffectPage = false
        }
    }

    Timer {
        interval: 30
        repeat: true
        running: mainWindow.isReady && !stack.isComplete
        onTriggered: {
            const last = stack.builtCount > 0 ? pages.itemAt(stack.builtCount - 1) : null
            if (last && last.status === Loader.Loading)
                return
            if (stack.builtCount < pages.count)
                ++stack.builtCount
            else
                stack.isComplete = true
        }
    }

    Repeater {
        id: pages

        model: appManager.apps

        Loader {
            id: page

            /// The page finds it under this name.
            readonly property var pageObject: model.qtObject
            readonly property bool isShown: pageObject === stack.currentApp

            objectName: pageObject.appId
            visible: isShown
            asynchronous: !isShown
            active: pageObject.qml !== "" && (isShown || index < stack.builtCount || status !== Loader.Null)
            source: pageObject.qml

            ZqShownSize {
                target: page
                size: Qt.size(stack.width, stack.height)
            }
        }
    }

    ZqStateText {
        anchors.centerIn: parent
        visible: pages.count === 0
        text: qsTr("This build has no pages yet.")
    }
}
