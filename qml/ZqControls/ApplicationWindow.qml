import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.ApplicationWindow {
    color: zqStyle.backgroundColor
    font.family: zqStyle.fontFamily
    font.pixelSize: zqStyle.textSize
    palette.windowText: zqStyle.textColor

    overlay.modal: Rectangle { color: zqStyle.shadeColor }
}
