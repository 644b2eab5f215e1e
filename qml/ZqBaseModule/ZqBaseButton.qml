import QtQuick 2.15
import QtQuick.Controls 2.15

/// What every button of the program has: a tool tip, and an id by which a hotkey or a pad can press it. A right click
/// gives it one.
Button {
    id: button

    property string uniqueId
    property string toolTip
    /// What hotkey pop-ups call it. A button whose text is a value needs another one.
    property string hotkeyTitle: text || toolTip
    property alias source: button.icon.source
    /// For buttons that step: each of several quick clicks counts. Elsewhere the second one of a double click, which
    /// many make by habit, must not undo the first.
    property bool isRepeatable: false
    /// For buttons in whose place something else lies after the click, or whose second click undoes the first unseen:
    /// a slow double click counts once, too.
    property bool isSingle: false

    /// Acts as a click does.
    function press() {
        if (checkable) {
            toggle()
            toggled()
        }
        clicked()
    }

    // The second click emits nothing else, but for `toggled`.
    onDoubleClicked: if (isRepeatable) clicked()
    onClicked: if (isSingle && hovered) mainWindow.ignoreClicksAt(pointerPlace(), false)

    readonly property bool isReachable: visible && enabled
    readonly property string offeredId: isReachable ? uniqueId : ""

    onOfferedIdChanged: buttonHotkeyManager.offer(button, offeredId)
    Component.onCompleted: buttonHotkeyManager.offer(button, offeredId)

    Accessible.name: text || toolTip

    ToolTip.text: hovered ? toolTipWithHotkey() : ""
    ToolTip.visible: !!ToolTip.text && !pressed

    function toolTipWithHotkey() {
        const hotkey = uniqueId ? appCore.shortcutManager.getShortcut(uniqueId, mainWindow.hotkeyTypes.button) : ""
        return !hotkey ? toolTip : (toolTip || text) + "  [" + hotkey.toUpperCase() + "]"
    }

    MouseArea {
        anchors.fill: parent
        enabled: !!button.uniqueId
        acceptedButtons: Qt.RightButton
        onClicked: mainWindow.hotkeyRequested(button.uniqueId, mainWindow.hotkeyTypes.button, button.hotkeyTitle)
    }

    Connections {
        target: button.uniqueId ? mainWindow : null

        function onButtonActivated(buttonId) {
            if (buttonId === button.uniqueId && button.isReachable)
                button.press()
        }
    }
}
