import QtQuick.Controls 2.15

/// Several lines of text. Hotkeys rest while it has the keys.
TextArea { }
