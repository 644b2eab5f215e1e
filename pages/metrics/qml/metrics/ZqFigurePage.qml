import QtQuick 2.15
import ZqAppPlatformModule 1.0

/// The live numbers of one mode, each with its emblem.
ZqVisGroupPage {
    id: page

    property var mode

    visGroup: mode.visGroup

    ZqFontPanel {
        fontCtrl: page.mode.fontCtrl
        fontStyleOnly: true
        isVisible: page.mode.isActive
        idPrefix: page.mode.appId + "_"
    }
}
