import QtQuick 2.15
import ZqBaseModule 1.0

/// The frame of a page: its content above its bottom bar. Everything inside a page reaches `appObject` and
/// `bottomBar` without a prefix.
ZqBarPanel {
    id: app

    /// The page's native side, which the window's stack of pages gives it.
    property var appObject: pageObject
    /// A column that scrolls, for pages of plain controls.
    property alias scrollableContent: page.scrollableContent

    content: ZqPage {
        id: page

        anchors.fill: parent
        visible: scrollableContent.length > 0
    }
}
