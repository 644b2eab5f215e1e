import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0
import ZqFxModule 1.0

/// The list of pages, and beside it a page, the settings or the effect editor.
Item {
    id: center

    readonly property alias appsStackLayout: pageStack
    readonly property bool isEffectBeside: !mainWindow.isEffectPage && mainWindow.isEffectSplitPage
        && mainWindow.visPlaylistVisibleCount > 0 && !mainWindow.isNewEffect && !isPlaylistBeside
    /// The new playlist waits out of sight while a page has nothing for it.
    readonly property bool isPlaylistBeside: mainWindow.isNewPlaylist && mainWindow.playlistSourceCount > 0
    /// Something stands at the right of the page.
    readonly property bool isPageNarrow: isEffectBeside || isPlaylistBeside
    readonly property bool isSettingsShown: stack.currentPage === settingsPage
    readonly property string pageTitle: isSettingsShown ? qsTr("Settings") : pageStack.title

    // The sliders that the user put on the control panel stand on the pages and in the settings.
    readonly property bool hasAllSliders: pageStack.isComplete && settingsPage.status === Loader.Ready
    onHasAllSlidersChanged: if (hasAllSliders) setup.sliderManager.restoreSliders()
    onIsSettingsShownChanged: {
        // The pattern of the last visit would end a burn, or follow it unasked.
        if (mainWindow.isPageBusy)
            setup.testPatterns.currentTestVisualizer = 0
        setup.testPatterns.isActive = isSettingsShown
    }

    function addToNewPlaylist(visGroup, row) { playlistEditor.add(visGroup, row) }
    /// Asks about a playlist and an effect that are not saved yet; false when the user wants to go on with them.
    function giveUpWork() {
        const creator = playlistEditor.creator
        return (!creator || creator.checkUnsavedGroup()) && (!hasEffectInWork() || giveUpEffect())
    }
    /// One that was saved has left the editor empty.
    function hasEffectInWork() { return customFxEditor.newEffectsModel.rowCount() > 0 }
    /// The user sees which effect the question is about.
    function giveUpEffect() {
        if (customFxEditor.hasUnsaved())
            stack.activatePage("customEffectPage")
        return customFxEditor.checkForUnsaved()
    }
    function showPages() { stack.activatePage("appsPage") }
    /// Opens the editor of the user's own effects; without a name for a new one.
    function editEffect(name) {
        // What was left half done goes on, or is given up for another one.
        const hasWork = hasEffectInWork()
        if (!hasWork || name !== customFxEditor.loadedName) {
            if (hasWork && !giveUpEffect())
                return
            customFxEditor.reset()
            if (name)
                customFxEditor.load(name)
        }
        stack.activatePage("customEffectPage")
    }
    function toggleSettings() { stack.activatePage(isSettingsShown ? "appsPage" : "settingsPage") }

    ZqAutoPlayPanel {
        id: autoPlayPanel

        width: zqStyle.panelWidth
        height: parent.height
    }

    ZqStackLayout {
        id: stack

        anchors.fill: parent
        anchors.leftMargin: autoPlayPanel.width + zqStyle.panelSpacing

        Item {
            id: appsPage

            objectName: "appsPage"

            ZqPageStack {
                id: pageStack

                width: !center.isPageNarrow ? parent.width
                    : Math.round(parent.width * mainWindow.gridLeftColumns / mainWindow.gridTotalColumns)
                        - zqStyle.effectSpacing
                height: parent.height
                visible: !mainWindow.isEffectPage
            }

            Loader {
                anchors.right: parent.right
                width: mainWindow.isEffectPage ? parent.width : parent.width - pageStack.width - zqStyle.effectSpacing
                height: parent.height
                visible: mainWindow.isEffectPage || center.isEffectBeside
                // The window does not wait for it.
                active: visible || pageStack.isComplete
                asynchronous: true
                sourceComponent: ZqFxListPage { }
            }

            ZqPlaylistEditor {
                id: playlistEditor

                anchors.right: parent.right
                width: parent.width - pageStack.width - zqStyle.effectSpacing
                height: parent.height
                visible: center.isPlaylistBeside && !mainWindow.isEffectPage
            }
        }

        Loader {
            id: settingsPage

            objectName: "settingsPage"
            active: visible || pageStack.isComplete || status !== Loader.Null
            asynchronous: !visible
            sourceComponent: ZqSettingsPage { }
        }

        Loader {
            objectName: "customEffectPage"
            active: false
            onVisibleChanged: if (visible) active = true
            sourceComponent: ZqCustomFxPage { }
        }
    }

    Item {
        anchors.fill: parent

        ZqNotificationText { }
    }
}
