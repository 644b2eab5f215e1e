import QtQuick 2.15

/// Ordinary text; the base of the other texts.
Text {
    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
    color: enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    // Names come from files and from the network: markup in them is not obeyed.
    textFormat: Text.PlainText
    elide: Text.ElideRight
    verticalAlignment: Text.AlignVCenter
}
