import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15

/// The bar below a page. Pages put their controls into one of its four rows; an empty bar takes no room. The corners are
/// for what has the same place on every page.
Item {
    id: bar

    property alias leftCornerPanelLayout: leftCornerRow
    property alias leftPanelLayout: leftRow
    property alias rightPanelLayout: rightRow
    property alias rightCornerPanelLayout: cornerRow

    readonly property bool isUsed: leftCornerRow.visibleChildren.length + leftRow.visibleChildren.length
        + rightRow.visibleChildren.length + cornerRow.visibleChildren.length > 0

    /// Buttons may have words beside their icons.
    readonly property bool hasRoomForWords: width >= 620

    /// Whether an item of the right row leaves room for all the others.
    function hasRoomFor(item) {
        let room = width - leftCornerRow.width - leftRow.width - cornerRow.width - 5 * zqStyle.bottomBarMargin
        for (let i = 0; i < rightRow.children.length; ++i) {
            const other = rightRow.children[i]
            if (other === item || other.visible)
                room -= other.implicitWidth + rightRow.spacing
        }
        return room >= 0
    }

    implicitHeight: isUsed ? leftRow.height : 0
    clip: true

    Rectangle {
        anchors.fill: parent
        color: zqStyle.panelColor
    }

    component Panel: RowLayout {
        // Lent items arrive in the reverse order of their declaration.
        layoutDirection: Qt.RightToLeft
        height: leftRow.height
        spacing: zqStyle.bottomBarMargin
    }

    Panel {
        id: leftCornerRow

        x: zqStyle.bottomBarMargin
    }

    // What has no room scrolls, and never lies under the buttons at the right.
    Flickable {
        anchors.left: leftCornerRow.right
        anchors.right: rightRow.left
        anchors.leftMargin: zqStyle.bottomBarMargin
        height: leftRow.height
        contentWidth: leftRow.width
        interactive: contentWidth > width
        boundsBehavior: Flickable.StopAtBounds
        clip: interactive

        ScrollIndicator.horizontal: ScrollIndicator { }

        Panel {
            id: leftRow

            height: Math.max(zqStyle.panelHeight, implicitHeight)
        }
    }

    Panel {
        id: rightRow

        anchors.right: cornerRow.left
        anchors.rightMargin: zqStyle.bottomBarMargin
    }

    Panel {
        id: cornerRow

        anchors.right: parent.right
        anchors.rightMargin: zqStyle.bottomBarMargin
    }
}
