import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15

/// A pop-up in the middle of the window: a title, a column of controls, and the buttons below them.
Popup {
    id: popup

    property string title
    property alias content: column.data
    property alias buttons: buttonRow.data

    parent: Overlay.overlay
    x: Math.round((parent.width - width) / 2)
    y: Math.round((parent.height - height) / 2)
    width: Math.min(340, parent.width - 2 * zqStyle.contentMargin)
    padding: 20
    modal: true
    focus: true

    contentItem: ColumnLayout {
        spacing: 16

        ZqTitleText {
            Layout.fillWidth: true
            visible: !!text
            text: popup.title
        }

        ColumnLayout {
            id: column

            Layout.fillWidth: true
            spacing: zqStyle.spacing
        }

        RowLayout {
            id: buttonRow

            Layout.alignment: Qt.AlignRight
            visible: children.length > 0
            spacing: 8
        }
    }
}
