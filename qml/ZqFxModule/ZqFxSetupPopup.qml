import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0
import ZqSettingsModule 1.0

/// The hotkey of an effect. Several effects that run together are saved here as a new one.
ZqPopup {
    id: popup

    property string name
    /// What the new effect consists of; empty for one that exists.
    property var newEffects: []
    readonly property bool isNew: newEffects.length > 0

    function openFor(effect) {
        name = effect
        hotkeyManager.initShortcutItem(name, mainWindow.hotkeyTypes.effect)
        open()
    }

    function openForNew(effects) {
        openFor(customFxManager.newName)
        newEffects = effects
    }

    function save() {
        const effects = newEffects
        newEffects = []
        if (effects.length > 0)
            customFxManager.add(effects)
    }

    title: name
    defaultButton: doneButton
    onClosed: {
        newEffects = []
        hotkeyManager.reset()
    }

    // Saved before the hotkey is bound: it then finds its effect.
    Connections {
        target: hotkeyManager
        enabled: popup.isNew

        function onShortcutChanged() { if (hotkeyManager.shortcut) popup.save() }
    }

    content: [
        ZqText {
            Layout.fillWidth: true
            visible: popup.isNew
            text: Array.from(popup.newEffects).join(", ")
            color: zqStyle.secondaryTextColor
            wrapMode: Text.Wrap
        },
        ZqHotkeyEditor { manager: hotkeyManager }
    ]

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            visible: popup.isNew
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            id: doneButton

            text: popup.isNew ? qsTr("Save") : qsTr("Ok")
            highlighted: true
            onClicked: {
                popup.save()
                popup.close()
            }
        }
    ]
}
