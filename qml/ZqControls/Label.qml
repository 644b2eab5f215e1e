import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.Label {
    color: enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    linkColor: zqStyle.accentColor
    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
}
