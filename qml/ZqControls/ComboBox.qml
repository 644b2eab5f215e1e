import QtQuick 2.15
import QtQuick.Controls 2.15 as C
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T
import QtQuick.Window 2.15

T.ComboBox {
    id: control

    /// Role of a small second text in each row of the list; empty for none.
    property string subTextRole

    implicitWidth: 160
    implicitHeight: zqStyle.buttonHeight
    leftPadding: 12
    rightPadding: 32
    focusPolicy: Qt.TabFocus
    // Chosen with Tab it takes the arrow keys, which step through the show otherwise.
    Keys.onShortcutOverride: event.accepted = visualFocus && (event.key === Qt.Key_Up || event.key === Qt.Key_Down)

    FontMetrics {
        id: metrics

        font: control.font
    }

    delegate: ItemDelegate {
        width: ListView.view.width
        text: control.textRole ? (Array.isArray(control.model) ? modelData : model)[control.textRole] : modelData
        subText: control.subTextRole ? model[control.subTextRole] : ""
        highlighted: control.currentIndex === index
        isMarked: control.highlightedIndex === index
    }

    indicator: IconImage {
        x: control.width - width - 10
        y: (control.height - height) / 2
        source: "qrc:/image/expand.svg"
        sourceSize: Qt.size(16, 16)
        color: control.enabled ? zqStyle.secondaryTextColor : zqStyle.disabledTextColor
    }

    contentItem: Text {
        text: control.displayText
        textFormat: Text.PlainText
        font: control.font
        // An empty box may say why it is empty, and that must be legible.
        color: control.count === 0 ? zqStyle.hintColor : control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
        verticalAlignment: Text.AlignVCenter
        elide: Text.ElideRight
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.surface(control)
        border.width: control.visualFocus ? 1 : 0
        border.color: zqStyle.accentColor
    }

    popup: C.Popup {
        y: control.height + 4
        width: Math.min(Math.max(control.width, 180, widestRow), control.Window.width - leftMargin - rightMargin)
        height: Math.min(contentItem.implicitHeight + topPadding + bottomPadding,
            control.Window.height - topMargin - bottomMargin)
        margins: 8
        padding: 4
        // The click that closes the list does nothing else: it might hit a slider of the laser's power.
        modal: true
        dim: false

        /// Long names, such as those of sound devices, differ only at their ends.
        property real widestRow: 0
        function measureRows() {
            let widest = 0
            for (let row = 0; row < control.count; ++row)
                widest = Math.max(widest, metrics.advanceWidth(control.textAt(row)))
            widestRow = Math.ceil(widest) + (control.subTextRole ? 90 : 32)
        }

        // The open list takes the arrow keys. When a click opened it, the page gets them back.
        property bool isBorrowed: false
        onAboutToShow: {
            measureRows()
            isBorrowed = !control.activeFocus
            control.forceActiveFocus()
        }
        onClosed: if (isBorrowed) control.focus = false

        contentItem: ListView {
            clip: true
            implicitHeight: contentHeight
            model: control.delegateModel
            currentIndex: control.highlightedIndex
            highlightMoveDuration: 0
            boundsBehavior: Flickable.StopAtBounds

            C.ScrollBar.vertical: C.ScrollBar { }
        }
    }
}
