import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// A message, a yes-or-no question, a question for a line of text, or a word to wait; see `zqDialogs`.
ZqPopup {
    id: popup

    property string text
    property bool isQuestion: false
    property bool hasField: false
    property string initialText
    /// Only the program closes it.
    property bool isBusy: false
    /// From 0 to 1; the user may end what is measured.
    property real progress: -1
    property bool isCancelled: false

    /// Undefined until the user agrees.
    property var answer

    function accept() {
        answer = hasField ? field.text : true
        close()
    }

    readonly property bool hasProgress: progress >= 0

    hasButtons: !isBusy || hasProgress
    // A click beside it is no answer. While the laser is on, Escape belongs to the window.
    closePolicy: isBusy || laserController.isActive ? Popup.NoAutoClose : Popup.CloseOnEscape

    onAboutToShow: if (isQuestion) arrival.begin()
    onOpened: {
        if (hasField) {
            field.forceActiveFocus()
            field.selectAll()
        } else if (!isBusy) {
            (isQuestion ? noButton : yesButton).forceActiveFocus()
        }
    }

    content: [
        ScrollView {
            id: scroll

            Layout.fillWidth: true
            Layout.preferredHeight: Math.min(label.implicitHeight, Math.max(40, popup.room.height - 220))
            contentWidth: availableWidth
            contentHeight: label.implicitHeight
            clip: true

            ZqText {
                id: label

                width: scroll.availableWidth
                text: popup.text
                color: zqStyle.secondaryTextColor
                wrapMode: Text.Wrap
                lineHeight: 1.3
            }
        },
        ZqTextField {
            id: field

            Layout.fillWidth: true
            visible: popup.hasField
            text: popup.initialText
            onAccepted: if (yesButton.enabled) popup.accept()
        },
        ProgressBar {
            Layout.fillWidth: true
            visible: popup.hasProgress
            value: popup.progress
        }
    ]

    buttons: [
        ZqButton {
            id: noButton

            visible: popup.isQuestion || popup.hasField || popup.isBusy
            enabled: !popup.isCancelled
            text: popup.isQuestion ? qsTr("No") : qsTr("Cancel")
            filled: popup.isQuestion
            highlighted: popup.isQuestion
            onClicked: {
                if (popup.isBusy)
                    popup.isCancelled = true
                else
                    popup.close()
            }
        },
        ZqButton {
            id: yesButton

            visible: !popup.isBusy
            enabled: !popup.hasField || field.text.trim() !== ""
            text: popup.isQuestion ? qsTr("Yes") : qsTr("Ok")
            highlighted: !popup.isQuestion
            onClicked: popup.accept()

            // "Cancel", or the answer to another question, may have been here a moment ago.
            ZqCover {
                id: arrival

                anchors.fill: parent
            }
        }
    ]
}
