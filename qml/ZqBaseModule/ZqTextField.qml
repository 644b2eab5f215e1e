import QtQuick.Controls 2.15

/// A line of text. Hotkeys rest while it has the keys.
TextField { }
