import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The hotkey of one target: shows it, records another one, takes it away. Point `manager` at the target before
/// (`initShortcutItem`), and reset it when the pop-up closes.
ColumnLayout {
    id: editor

    /// One of the program's hotkey managers.
    property var manager
    property string title: qsTr("Hotkey")
    property string assignText: qsTr("Assign Hotkey")
    property string clearText: qsTr("Clear Hotkey")
    property string prompt: qsTr("Press a key or a pad")
    /// Stands before the shortcut.
    property string prefix
    property string hint: qsTr("A letter, a digit, one of , . / ; [ ] or a pad")
    /// False for MIDI controls, which have no lamp.
    property bool hasColors: true
    /// Of several editors in a pop-up only one may have the key.
    property bool takesBackspace: true
    /// A pop-up that waits for the hotkey as soon as it opens, and closes when it has one.
    property var assignWindow: null

    Connections {
        target: editor.assignWindow

        function onAboutToShow() { editor.manager.isSetMode = true }
    }

    Connections {
        target: editor.assignWindow ? editor.manager : null

        function onIsSetModeChanged(isSetMode) {
            if (!isSetMode)
                editor.assignWindow.close()
        }
        // Whose hotkey it was: there is no more room for it here.
        function onNoteChanged(note) {
            if (note && !editor.manager.isSetMode)
                notificationManager.showMessage(note)
        }
    }

    Layout.fillWidth: true
    spacing: zqStyle.spacing

    Shortcut {
        sequence: "Backspace"
        enabled: editor.visible && editor.takesBackspace
        onActivated: editor.manager.resetCurrent()
    }

    RowLayout {
        ZqSetupText {
            Layout.fillWidth: true
            text: editor.title
        }

        ZqHotkeyText {
            implicitHeight: 26
            text: editor.manager.getShortcutTitle(
                editor.manager.shortcut && editor.prefix + editor.manager.shortcut.toUpperCase())
        }
    }

    RowLayout {
        spacing: 8

        ZqText {
            Layout.fillWidth: true
            visible: !!editor.assignWindow
            text: editor.prompt
            color: zqStyle.accentColor
        }

        ZqButton {
            Layout.fillWidth: true
            visible: !editor.assignWindow
            text: editor.manager.isSetMode ? editor.prompt : editor.assignText
            isOn: editor.manager.isSetMode
            onClicked: editor.manager.isSetMode = !editor.manager.isSetMode
        }

        ZqButton {
            text: editor.clearText
            toolTip: editor.takesBackspace ? qsTr("Backspace") : ""
            enabled: !!editor.manager.shortcut
            onClicked: editor.manager.resetCurrent()
        }
    }

    // Two lines always, so that nothing moves when there is something to say.
    ZqSetupHint {
        Layout.preferredHeight: 46
        verticalAlignment: Text.AlignTop
        text: editor.manager.note || editor.hint
        color: editor.manager.note ? zqStyle.textColor : zqStyle.hintColor
    }

    RowLayout {
        visible: editor.hasColors

        ZqSetupText {
            Layout.fillWidth: true
            text: qsTr("Pad color")
        }

        ZqCombobox {
            Layout.preferredWidth: 130
            model: editor.manager.colors
            currentIndex: editor.manager.color
            onActivated: editor.manager.setApcColor(index)
        }
    }
}
