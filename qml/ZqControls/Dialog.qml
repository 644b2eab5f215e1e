import QtQuick 2.15
import QtQuick.Controls 2.15 as C
import QtQuick.Templates 2.15 as T

T.Dialog {
    id: control

    implicitWidth: Math.max(320, contentWidth + leftPadding + rightPadding)
    implicitHeight: contentHeight + topPadding + bottomPadding
        + (header && header.visible ? header.height : 0) + (footer && footer.visible ? footer.height : 0)
    padding: 20
    anchors.centerIn: T.Overlay.overlay
    modal: true
    // While the laser is on, Escape makes it dark and nothing else.
    closePolicy: laserController.isActive ? T.Popup.CloseOnPressOutside
        : T.Popup.CloseOnEscape | T.Popup.CloseOnPressOutside

    onVisibleChanged: holdKeyInput(control, visible)

    background: ZqPopupBackground { }

    header: Text {
        visible: !!control.title
        text: control.title
        font.family: zqStyle.titleFontFamily
        font.pixelSize: zqStyle.titleSize
        font.weight: zqStyle.titleWeight
        color: zqStyle.textColor
        elide: Text.ElideRight
        topPadding: 20
        leftPadding: 20
        rightPadding: 20
    }

    footer: C.DialogButtonBox { visible: count > 0 }
}
