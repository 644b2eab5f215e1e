import QtQuick 2.15

/// The pop-ups about tempo, sliders and hotkeys.
Item {
    Connections {
        target: mainWindow

        function onBpmRequested() { bpmPopup.open() }
        function onSliderLinkRequested(slider) { linkPopup.openFor(slider) }
        function onSliderValueRequested(slider) { valuePopup.openFor(slider) }
        function onHotkeyRequested(id, type, title) { hotkeyPopup.openFor(id, type, title) }
    }

    ZqBpmPopup { id: bpmPopup }
    ZqSliderLinkPopup { id: linkPopup }
    ZqSliderValuePopup { id: valuePopup }
    ZqHotkeyPopup { id: hotkeyPopup }
}
