import QtQuick.Controls 2.15

/// A line of text. Hotkeys rest while it has the keys.
TextField {
    onAccepted: autoPlayCtrl.global.endTyping() // it keeps the keys for the next text
}
