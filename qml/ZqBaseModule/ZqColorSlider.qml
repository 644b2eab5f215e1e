import QtQuick 2.15

/// Chooses a hue: 0 to 1530 runs once round the colour wheel, -1 at the left end means no colour.
ZqSlider {
    id: slider

    readonly property color chosenColor: getColorFromValue(Math.round(value))

    /// Only some have a place for no colour.
    readonly property color noneColor: from < 0 ? "#ffffff" : "#ff0000"

    from: limit("min_", original ? original.from : -1)
    to: limit("max_", original ? original.to : 1530)
    stepSize: 1
    isColorSlider: true

    background: Rectangle {
        x: slider.leftPadding
        y: slider.topPadding + (slider.availableHeight - height) / 2
        width: slider.availableWidth
        height: 8
        radius: 4
        opacity: slider.enabled ? 1 : 0.3

        gradient: Gradient {
            orientation: Gradient.Horizontal

            GradientStop { position: 0; color: slider.noneColor }
            GradientStop { position: 0.04; color: slider.noneColor }
            GradientStop { position: 0.06; color: "#ff0000" }
            GradientStop { position: 1 / 6; color: "#ffff00" }
            GradientStop { position: 2 / 6; color: "#00ff00" }
            GradientStop { position: 3 / 6; color: "#00ffff" }
            GradientStop { position: 4 / 6; color: "#0000ff" }
            GradientStop { position: 5 / 6; color: "#ff00ff" }
            GradientStop { position: 1; color: "#ff0000" }
        }
    }

    handle: Rectangle {
        x: slider.leftPadding + slider.visualPosition * (slider.availableWidth - width)
        y: slider.topPadding + (slider.availableHeight - height) / 2
        width: 16
        height: 16
        radius: 8
        color: slider.enabled ? slider.chosenColor : zqStyle.disabledTextColor
        border.width: 3
        border.color: !slider.enabled ? color : slider.visualFocus ? zqStyle.accentColor : zqStyle.textColor
    }
}
