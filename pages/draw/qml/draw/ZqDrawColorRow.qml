import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// The colour to draw with: a rainbow along each shape, one colour, or a paler one.
RowLayout {
    id: row

    enum Choice { Wheel, Plain, Pale }

    property int choice: ZqDrawColorRow.Choice.Wheel
    readonly property color color: choice === ZqDrawColorRow.Choice.Pale ? pale(paleness.value) : hue.chosenColor

    /// From white at 0 to the plain colour at 1.
    function pale(strength) {
        const mixed = channel => 1 + (channel - 1) * strength
        return Qt.rgba(mixed(hue.chosenColor.r), mixed(hue.chosenColor.g), mixed(hue.chosenColor.b), 1)
    }

    function send() {
        appObject.canvas.setColorType(choice === ZqDrawColorRow.Choice.Wheel ? ZqDrawTool.Wheel : ZqDrawTool.Normal)
        appObject.canvas.setColor(color)
    }

    onChoiceChanged: send()
    onColorChanged: send()
    Component.onCompleted: send()

    spacing: 6

    component ColorChoice: ZqBaseButton {
        id: button

        required property int choice
        default property alias sample: circle.data

        implicitWidth: zqStyle.buttonHeight
        isOn: row.choice === choice
        onClicked: row.choice = choice

        background: Rectangle {
            radius: width / 2
            color: "transparent"
            border.width: 2
            border.color: button.visualFocus ? zqStyle.textColor
                : button.isOn ? zqStyle.accentColor : button.hovered ? zqStyle.outlineColor : "transparent"
        }

        Item {
            id: circle

            anchors.fill: parent
            anchors.margins: 4
        }
    }

    ColorChoice {
        choice: ZqDrawColorRow.Choice.Wheel
        toolTip: qsTr("Color wheel")

        Image {
            anchors.fill: parent
            source: "wheel.svg"
            sourceSize: Qt.size(2 * width, 2 * height)
        }
    }

    ColorChoice {
        choice: ZqDrawColorRow.Choice.Plain
        toolTip: qsTr("One color")

        Rectangle {
            anchors.fill: parent
            radius: width / 2
            color: hue.chosenColor
        }
    }

    ColorChoice {
        choice: ZqDrawColorRow.Choice.Pale
        toolTip: qsTr("White to color")

        Rectangle {
            anchors.fill: parent
            radius: width / 2
            gradient: paleness.gradient
        }
    }

    ZqColorSlider {
        id: hue

        Layout.fillWidth: true
        Layout.leftMargin: 6
        visible: row.choice !== ZqDrawColorRow.Choice.Pale
        title: qsTr("Color")
        // A rainbow has no place for white.
        from: row.choice === ZqDrawColorRow.Choice.Wheel ? 0 : -1
        to: 1530
    }

    ZqSlider {
        id: paleness

        readonly property Gradient gradient: Gradient {
            orientation: Gradient.Horizontal

            GradientStop { position: 0; color: row.pale(0) }
            GradientStop { position: 1; color: row.pale(1) }
        }

        Layout.fillWidth: true
        Layout.leftMargin: 6
        visible: row.choice === ZqDrawColorRow.Choice.Pale
        title: qsTr("Brightness")
        isColorSlider: true
        from: 0
        to: 1
        value: 0.5

        background: Rectangle {
            x: paleness.leftPadding
            y: paleness.topPadding + (paleness.availableHeight - height) / 2
            width: paleness.availableWidth
            height: 8
            radius: 4
            gradient: paleness.gradient
        }

        handle: Rectangle {
            x: paleness.leftPadding + paleness.visualPosition * (paleness.availableWidth - width)
            y: paleness.topPadding + (paleness.availableHeight - height) / 2
            width: 16
            height: 16
            radius: 8
            color: row.pale(paleness.value)
            border.width: 3
            border.color: paleness.visualFocus ? zqStyle.accentColor : zqStyle.textColor
        }
    }
}
