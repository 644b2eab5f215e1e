import QtQuick 2.15

/// A hotkey as a key cap; nothing without one.
Rectangle {
    property alias text: label.text

    implicitWidth: Math.max(implicitHeight, label.implicitWidth + 8)
    implicitHeight: 18
    visible: !!text
    radius: 4
    color: zqStyle.hotkeyBackgroundColor

    ZqText {
        id: label

        anchors.centerIn: parent
        font.pixelSize: zqStyle.smallTextSize
        font.weight: Font.Medium
        color: zqStyle.secondaryTextColor
    }
}
