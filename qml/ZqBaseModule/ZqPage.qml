import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15

/// A page inside a stack. What is declared in `scrollableContent` stands in one column that scrolls when it is too
/// high; everything else is placed freely.
Item {
    id: page

    property string title
    property alias pageScrollView: scrollView
    property alias scrollableContent: column.data
    property alias spacing: column.spacing
    /// The column never grows wider: long lines are hard to use.
    property int maximumContentWidth: 560

    ScrollView {
        id: scrollView

        anchors.fill: parent
        visible: column.children.length > 0
        contentWidth: width
        contentHeight: column.height + 2 * zqStyle.contentMargin
        clip: true
        // Or a finger that slides a little on "Pause" would lose its press where there is nothing to scroll.
        Component.onCompleted: contentItem.flickableDirection = Flickable.AutoFlickIfNeeded

        ColumnLayout {
            id: column

            x: (scrollView.width - width) / 2
            y: zqStyle.contentMargin
            width: Math.min(page.maximumContentWidth, scrollView.width - 2 * zqStyle.contentMargin)
            spacing: zqStyle.spacing
        }
    }

    // Only a finger drags the column: the mouse would drag nothing, and still lose its press on a button.
    Binding {
        target: scrollView.contentItem
        property: "interactive"
        value: !isMouseHeld
    }
}
