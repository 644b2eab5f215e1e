import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.TextField {
    id: control

    implicitWidth: 160
    implicitHeight: zqStyle.buttonHeight
    leftPadding: 12
    rightPadding: 12
    verticalAlignment: TextInput.AlignVCenter

    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
    color: enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    placeholderTextColor: enabled ? zqStyle.hintColor : zqStyle.disabledTextColor
    selectionColor: zqStyle.accentColor
    selectedTextColor: zqStyle.accentTextColor
    selectByMouse: true

    // What is typed here must not act as a hotkey.
    onActiveFocusChanged: holdKeyInput(control, activeFocus)
    Keys.onEscapePressed: focus = false

    PlaceholderText {
        x: control.leftPadding
        width: control.width - control.leftPadding - control.rightPadding
        height: control.height
        visible: !control.length && !control.preeditText
        text: control.placeholderText
        font: control.font
        color: control.placeholderTextColor
        verticalAlignment: control.verticalAlignment
        elide: Text.ElideRight
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.fieldColor
        border.width: 1
        border.color: control.activeFocus ? zqStyle.accentColor
            : control.hovered && control.enabled ? zqStyle.outlineColor : zqStyle.lineColor
    }
}
