import QtQuick 2.15

/// Content above a bottom bar. Inside another bar panel it uses that one's bar: a page never has two.
Item {
    id: panel

    /// Must fill or place itself.
    property alias content: area.data
    readonly property Item bottomBar: outerBar(parent) || ownBar
    readonly property bool isBarPanel: true

    function outerBar(item) {
        for (; item; item = item.parent)
            if (item.isBarPanel)
                return item.bottomBar
        return null
    }

    Item {
        id: area

        anchors.fill: parent
        anchors.bottomMargin: ownBar.height
    }

    ZqBottomBar {
        id: ownBar

        anchors.left: parent.left
        anchors.right: parent.right
        anchors.bottom: parent.bottom
        height: implicitHeight
    }
}
