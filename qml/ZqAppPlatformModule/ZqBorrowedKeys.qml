import QtQuick 2.15

/// The window's keys are the page's, unless a text field or a control that was chosen with Tab has borrowed them. A
/// click beside that one gives them back, and so does a pad or autoplay that leaves its page: a field that is hidden
/// would go on taking them.
MouseArea {
    readonly property Item borrower: mainWindow.activeFocusItem
    readonly property bool isByTab: isChosenWithTab(borrower)
    readonly property bool isField: takesText(borrower)
    readonly property bool isHidden: !!borrower && visible && !borrower.visible
    /// The last one. It keeps its focus while a pop-up or another window has the keys: somebody goes on typing there.
    property Item field: null
    /// While a press is delivered that takes the keys from a text field: it isn't meant for the show.
    property bool isTypingEnding: false

    function isChosenWithTab(item) { return !!item && item.visualFocus === true }
    function takesText(item) { return !!item && item.cursorPosition !== undefined }

    /// From the control that was chosen with Tab.
    function giveBack() {
        if (isByTab)
            layers.focus = true
    }

    function leaveHidden() {
        if (isHidden)
            borrower.focus = false
    }

    visible: isByTab || isField
    // Tab leads through all of a page, also to what must be scrolled into sight.
    onBorrowerChanged: {
        if (isChosenWithTab(borrower))
            mainWindow.showWhole(borrower)
        if (takesText(borrower)) {
            field = borrower
        } else if (field && !field.focus) {
            field = null
            autoPlayCtrl.global.endTyping()
        }
    }
    onIsHiddenChanged: Qt.callLater(leaveHidden)
    onPressed: {
        mouse.accepted = false
        if (borrower.contains(mapToItem(borrower, mouse.x, mouse.y)))
            return
        isTypingEnding = isField
        borrower.focus = false
        Qt.callLater(() => isTypingEnding = false)
    }
}
