import QtQuick 2.15
import ZqBaseModule 1.0

/// Steps through the items of a page or a group, with two buttons in the bottom bar and the arrow keys.
/// While autoplay plays the steps go its way, otherwise in plain order.
Item {
    id: panel

    /// Offers `next()` and `previous()`; `nextInSequence()` and `previousInSequence()` as well where they differ.
    property var visManager
    property bool hasPrevious: true
    property bool hasNext: true
    property string previousTip: qsTr("Previous in the list")
    property string nextTip: qsTr("Next in the list")
    /// Shift with an arrow moves the current item one place; the manager then has a `model` with `move(from, to)`.
    property bool canMove: false

    readonly property bool isPlaying: autoPlayCtrl.playMode.isPlaying
    readonly property bool isInverted: setup.isInvertArrows
    readonly property bool hasKeys: visible && enabled && !!visManager && !disableKeyInput

    function next() {
        if (isPlaying || !visManager.nextInSequence)
            visManager.next()
        else
            visManager.nextInSequence()
    }

    function previous() {
        if (isPlaying || !visManager.previousInSequence)
            visManager.previous()
        else
            visManager.previousInSequence()
    }

    function moveCurrent(offset) {
        const from = visManager.currentVisualizerIndex
        if (from + offset >= 0 && from + offset < visManager.model.length)
            visManager.model.move(from, from + offset)
    }

    ZqVisPlaylistCounter {
        counter: "stepPanelCount"
        isVisible: panel.visible && panel.enabled && !!panel.visManager && (panel.hasPrevious || panel.hasNext)
    }

    Shortcut {
        sequence: panel.isInverted ? "Left" : "Up"
        enabled: panel.hasKeys && panel.hasPrevious
        onActivated: panel.previous()
    }

    Shortcut {
        sequence: panel.isInverted ? "Right" : "Down"
        enabled: panel.hasKeys && panel.hasNext
        onActivated: panel.next()
    }

    Shortcut {
        sequence: "Shift+Up"
        enabled: panel.hasKeys && panel.canMove
        onActivated: panel.moveCurrent(-1)
    }

    Shortcut {
        sequence: "Shift+Down"
        enabled: panel.hasKeys && panel.canMove
        onActivated: panel.moveCurrent(1)
    }

    ZqVisibilityDelegate {
        id: buttons

        parent: bottomBar.rightPanelLayout
        // Where there is no room the keys and the buttons below the preview must do.
        isVisible: panel.visible && !!panel.visManager && bottomBar.hasRoomFor(buttons)

        ZqNewButton {
            uniqueId: "global_previousItem"
            isRepeatable: true
            source: panel.isInverted ? "qrc:/image/previous.svg" : "qrc:/image/up.svg"
            toolTip: panel.previousTip + (panel.isInverted ? "  ←" : "  ↑")
            enabled: panel.enabled && panel.hasPrevious
            onClicked: panel.previous()
        }

        ZqNewButton {
            uniqueId: "global_nextItem"
            isRepeatable: true
            source: panel.isInverted ? "qrc:/image/next.svg" : "qrc:/image/down.svg"
            toolTip: panel.nextTip + (panel.isInverted ? "  →" : "  ↓")
            enabled: panel.enabled && panel.hasNext
            onClicked: panel.next()
        }
    }
}
