import QtQuick 2.15

/// The pop-ups about tempo, sliders and hotkeys. The window does not wait for them: they are made after its pages, or
/// when they are wanted.
Item {
    component Popup: Loader {
        active: appsStackLayout.isComplete
        asynchronous: true

        function get() {
            asynchronous = false
            active = true
            return item
        }
    }

    Connections {
        target: mainWindow

        function onBpmRequested() { bpmPopup.get().open() }
        function onSliderLinkRequested(slider) { linkPopup.get().openFor(slider) }
        function onSliderValueRequested(slider) { valuePopup.get().openFor(slider) }
        function onHotkeyRequested(id, type, title) { hotkeyPopup.get().openFor(id, type, title) }
    }

    Popup {
        id: bpmPopup

        sourceComponent: ZqBpmPopup { }
    }

    Popup {
        id: linkPopup

        sourceComponent: ZqSliderLinkPopup { }
    }

    Popup {
        id: valuePopup

        sourceComponent: ZqSliderValuePopup { }
    }

    Popup {
        id: hotkeyPopup

        sourceComponent: ZqHotkeyPopup { }
    }
}
