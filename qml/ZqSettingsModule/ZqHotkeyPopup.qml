import QtQuick 2.15
import ZqBaseModule 1.0

/// The hotkey of a page or a button.
ZqPopup {
    id: popup

    property var manager: hotkeyManager

    function openFor(id, type, name) {
        title = name || qsTr("Hotkey")
        manager = type === mainWindow.hotkeyTypes.button ? buttonHotkeyManager : hotkeyManager
        manager.initShortcutItem(id, type)
        open()
    }

    onClosed: manager.reset()
    Component.onCompleted: buttonHotkeyManager.setWindow(mainWindow)

    content: ZqHotkeyEditor {
        manager: popup.manager
        assignWindow: manager === buttonHotkeyManager ? popup : null
    }

    defaultButton: doneButton
    buttons: ZqButton {
        id: doneButton

        text: qsTr("Ok")
        highlighted: true
        onClicked: popup.close()
    }
}
