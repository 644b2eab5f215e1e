import QtQuick 2.15
import QtQuick.Controls 2.15 as C
import QtQuick.Templates 2.15 as T

T.Menu {
    id: control

    implicitWidth: Math.max(180, contentWidth + leftPadding + rightPadding)
    implicitHeight: contentHeight + topPadding + bottomPadding
    margins: 8
    padding: 4
    overlap: 2
    // As in Popup.qml.
    closePolicy: laserController.isActive ? T.Popup.CloseOnPressOutside
        : T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutside

    onVisibleChanged: holdKeyInput(control, visible)

    delegate: MenuItem { }

    contentItem: ListView {
        implicitHeight: contentHeight
        model: control.contentModel
        interactive: contentHeight > height
        clip: true
        currentIndex: control.currentIndex
        boundsBehavior: Flickable.StopAtBounds

        C.ScrollBar.vertical: C.ScrollBar { }
    }

    background: ZqPopupBackground { }
}
