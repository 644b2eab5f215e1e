import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What a user must know before a beam may stand still.
ZqPopup {
    id: popup

    signal accepted()

    function scrollBy(distance) {
        const view = scrollView.contentItem
        view.contentY = Math.max(0, Math.min(view.contentY + distance, view.contentHeight - view.height))
    }

    // Who has no mouse must be able to read it all.
    Shortcut {
        sequences: ["Down", "PgDown"]
        enabled: popup.opened
        onActivated: popup.scrollBy(scrollView.height / 3)
    }

    Shortcut {
        sequences: ["Up", "PgUp"]
        enabled: popup.opened
        onActivated: popup.scrollBy(-scrollView.height / 3)
    }

    width: Math.min(560, parent.width - 2 * zqStyle.contentMargin)

    content: ScrollView {
        id: scrollView

        Layout.fillWidth: true
        // In a narrow window, the switch of a laser that is on would cover the heading: the pop-up ends below it.
        implicitHeight: Math.min(text.implicitHeight, popup.parent.height - 216)
        contentWidth: width
        contentHeight: text.height
        clip: true

        ZqText {
            id: text

            width: scrollView.width - 16
            wrapMode: Text.Wrap
            elide: Text.ElideNone
            lineHeight: 1.25
            text: popup.visible ? setup.readQrc(":/text/safetyDisclaimer.txt") : ""
        }
    }

    buttons: [
        ZqButton {
            text: qsTr("Cancel")
            filled: false
            onClicked: popup.close()
        },
        ZqButton {
            text: qsTr("I understand and agree")
            highlighted: true
            onClicked: {
                popup.close()
                popup.accepted()
            }
        }
    ]
}
