import QtQuick 2.15

/// Every colour, size and font of the window. QML reads it as `zqStyle` everywhere.
/// The window stands in the dark beside a stage: near-black surfaces, quiet greys, one accent for what is on or
/// chosen. Red means laser output, or that something went wrong.
QtObject {
    // Surfaces, from the back to the front.
    readonly property color backgroundColor: "#09090b"
    readonly property color panelColor: "#121215"
    readonly property color controlColor: "#1f1f24"
    readonly property color controlHoverColor: "#2a2a31"
    readonly property color controlPressedColor: "#36363f"
    readonly property color fieldColor: "#0d0d10"
    readonly property color popupColor: "#131317"
    readonly property color shadeColor: "#99000000"
    /// Behind what floats above the window's content: messages, the preview's buttons.
    readonly property color veilColor: "#cc000000"
    readonly property color trackColor: "#2c2c33"
    readonly property color lineColor: "#26262c"
    readonly property color outlineColor: "#45454f"
    /// Of a box that isn't ticked.
    readonly property color emptyBoxColor: "#62626e"

    readonly property color textColor: "#ececf1"
    readonly property color secondaryTextColor: "#a2a2ae"
    readonly property color hintColor: "#8a8a96"
    readonly property color disabledTextColor: "#55555f"
    readonly property color messageColor: "#ffffff"

    readonly property color accentColor: "#62d0c0"
    readonly property color accentPressedColor: "#8be0d4"
    /// Text and icons on the accent.
    readonly property color accentTextColor: "#06201c"
    /// Background of a chosen tile, row or toggle.
    readonly property color chosenColor: "#16302d"
    readonly property color hotkeyBackgroundColor: "#33333b"

    readonly property color laserColor: "#e02f26"
    readonly property color previewColor: "#050508"
    readonly property color laserPressedColor: "#ee5349"
    readonly property color laserTextColor: "#ffffff"
    readonly property color errorColor: "#ff0000"

    /// Of a control whose value has no effect until it is moved.
    readonly property real idleOpacity: 0.75

    readonly property string fontFamily: settingsFontFamily
    readonly property string titleFontFamily: defaultFontFamily
    readonly property int titleWeight: Font.Bold
    readonly property int smallTextSize: Math.round(11 * pt)
    readonly property int textSize: Math.round(13 * pt)
    readonly property int titleSize: Math.round(17 * pt)

    readonly property int buttonHeight: Math.round(32 * sizeInc)
    readonly property int bigButtonHeight: Math.round(40 * sizeInc)
    readonly property int iconSize: Math.round(20 * sizeInc)
    readonly property int radius: 7
    readonly property int popupRadius: 12

    readonly property int panelWidth: 190
    readonly property int panelHeight: Math.round(40 * sizeInc)
    readonly property int panelSpacing: 2
    readonly property int panelMargin: 8
    readonly property int bottomBarMargin: 4
    /// Between the page and the effect list.
    readonly property int effectSpacing: 4
    /// Between controls that belong together, and round the content of a page.
    readonly property int spacing: 10
    readonly property int contentMargin: 20

    /// Background of a button or a box in its present state.
    function surface(control) {
        // In a box `highlighted` is a signal.
        if (control.highlighted === true && control.enabled)
            return control.down ? accentPressedColor : accentColor
        if (control.down)
            return controlPressedColor
        // Buttons have a say of their own in whether they look on.
        if (control.isOn === undefined ? control.checked : control.isOn)
            return chosenColor
        if (control.hovered && control.enabled)
            return controlHoverColor
        return control.flat ? "transparent" : controlColor
    }
}
