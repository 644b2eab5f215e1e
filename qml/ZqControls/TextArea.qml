import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.TextArea {
    id: control

    implicitWidth: Math.max(200, contentWidth + leftPadding + rightPadding)
    implicitHeight: Math.max(3 * zqStyle.buttonHeight, contentHeight + topPadding + bottomPadding)
    padding: 12
    wrapMode: TextArea.Wrap

    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
    color: enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    placeholderTextColor: zqStyle.hintColor
    selectionColor: zqStyle.accentColor
    selectedTextColor: zqStyle.accentTextColor
    selectByMouse: true

    onActiveFocusChanged: holdKeyInput(control, activeFocus)
    Keys.onEscapePressed: focus = false

    PlaceholderText {
        x: control.leftPadding
        y: control.topPadding
        width: control.width - control.leftPadding - control.rightPadding
        visible: !control.length && !control.preeditText
        text: control.placeholderText
        font: control.font
        color: control.placeholderTextColor
        wrapMode: Text.Wrap
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.fieldColor
        border.width: 1
        border.color: control.activeFocus ? zqStyle.accentColor : zqStyle.lineColor
    }
}
