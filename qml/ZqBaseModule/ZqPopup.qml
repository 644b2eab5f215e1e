import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import QtQuick.Window 2.15

/// A pop-up in the middle of the window: a title, a column of controls, and the buttons below them. In a low window the
/// controls scroll, and the buttons stay in sight.
Popup {
    id: popup

    property string title
    property alias content: column.data
    property alias buttons: buttonRow.data
    property bool hasButtons: buttonRow.children.length > 0
    /// The Enter key presses it, unless another button has the keys.
    property Item defaultButton: null

    parent: Overlay.overlay
    width: Math.min(340, room.width - 2 * zqStyle.contentMargin)
    height: Math.min(implicitHeight, room.height - 2 * zqStyle.panelMargin)
    padding: 20
    modal: true
    focus: true

    /// Of the window, which a page that loads by and by does not have yet.
    readonly property size room: parent ? Qt.size(parent.width, parent.height) : Qt.size(920, 400)

    // Not bound: the height settles while it is read.
    readonly property point middle: Qt.point(room.width / 2, room.height / 2)
    onMiddleChanged: center()
    onAboutToShow: {
        const item = parent.Window.activeFocusItem
        opener = item && item.visualFocus ? item : null
        center()
    }
    onOpened: if (defaultButton) defaultButton.forceActiveFocus()
    // The height settles while the pop-up opens. Later on, what the mouse points at stays where it is.
    onHeightChanged: Qt.callLater(opened && !settling.running ? keepInside : center)

    Timer {
        id: settling

        interval: 200
        running: popup.opened
    }

    /// The control that was chosen with Tab. It has the keys again afterwards, and must show it.
    property Item opener: null
    onClosed: if (opener && opener.activeFocus) opener.focusReason = Qt.TabFocusReason

    function center() {
        x = Math.round(middle.x - width / 2)
        y = Math.round(middle.y - height / 2)
    }

    function keepInside() { y = Math.max(zqStyle.panelMargin, Math.min(y, room.height - zqStyle.panelMargin - height)) }

    function pressEnter(event) {
        const chosen = parent.Window.activeFocusItem
        const button = chosen && chosen.press ? chosen : defaultButton
        event.accepted = !!button
        if (button)
            button.press()
    }

    contentItem: ColumnLayout {
        spacing: 16
        Keys.onReturnPressed: popup.pressEnter(event)
        Keys.onEnterPressed: popup.pressEnter(event)

        ZqTitleText {
            Layout.fillWidth: true
            visible: !!text
            text: popup.title
            wrapMode: Text.Wrap
            maximumLineCount: 3 // a text that was saved is its own name
        }

        Flickable {
            id: scroll

            /// In the margin of the pop-up.
            readonly property int barWidth: 10

            Layout.fillWidth: true
            Layout.fillHeight: true
            Layout.rightMargin: -barWidth
            contentHeight: column.implicitHeight
            interactive: contentHeight > height
            clip: interactive
            boundsBehavior: Flickable.StopAtBounds

            ScrollBar.vertical: ScrollBar { }

            ColumnLayout {
                id: column

                width: scroll.width - scroll.barWidth
                // Not bound: it settles while it is read.
                onImplicitHeightChanged: scroll.implicitHeight = implicitHeight
                spacing: zqStyle.spacing
            }
        }

        RowLayout {
            id: buttonRow

            Layout.alignment: Qt.AlignRight
            visible: popup.hasButtons
            spacing: 8
        }
    }
}
