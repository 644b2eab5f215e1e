import QtQuick 2.15

/// Ordinary text; the base of the other texts.
Text {
    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
    color: enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    linkColor: zqStyle.accentColor
    elide: Text.ElideRight
    verticalAlignment: Text.AlignVCenter
}
