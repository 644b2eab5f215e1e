import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

T.SpinBox {
    id: control

    implicitWidth: 120
    implicitHeight: zqStyle.buttonHeight
    leftPadding: height
    rightPadding: height
    validator: IntValidator { bottom: Math.min(control.from, control.to); top: Math.max(control.from, control.to) }

    component Sign: Rectangle {
        property alias source: icon.source
        property bool isPressed
        property bool isAble

        width: control.height
        height: control.height
        radius: zqStyle.radius
        color: isPressed ? zqStyle.controlPressedColor : "transparent"

        IconImage {
            id: icon

            anchors.centerIn: parent
            sourceSize: Qt.size(16, 16)
            color: parent.isAble ? zqStyle.textColor : zqStyle.disabledTextColor
        }
    }

    contentItem: TextInput {
        text: control.displayText
        font: control.font
        color: control.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
        selectionColor: zqStyle.accentColor
        selectedTextColor: zqStyle.accentTextColor
        horizontalAlignment: Qt.AlignHCenter
        verticalAlignment: Qt.AlignVCenter
        readOnly: !control.editable
        validator: control.validator
        inputMethodHints: control.inputMethodHints

        onActiveFocusChanged: holdKeyInput(control, activeFocus && control.editable)
    }

    down.indicator: Sign {
        source: "qrc:/image/minus.svg"
        isPressed: control.down.pressed
        isAble: control.enabled && control.value > control.from
    }

    up.indicator: Sign {
        x: control.width - width
        source: "qrc:/image/plus.svg"
        isPressed: control.up.pressed
        isAble: control.enabled && control.value < control.to
    }

    background: Rectangle {
        radius: zqStyle.radius
        color: zqStyle.controlColor
        border.width: control.activeFocus ? 1 : 0
        border.color: zqStyle.accentColor
    }
}
