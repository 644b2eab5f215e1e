import QtQuick 2.15
import QtQuick.Controls.impl 2.15

/// The box of everything that can be ticked.
Rectangle {
    property bool isChecked
    /// Some of those that the box stands for are ticked.
    property bool isPartial
    property bool isFramed

    width: 18
    height: 18
    radius: 5
    color: isChecked ? zqStyle.accentColor : "transparent"
    border.width: isChecked ? 0 : 1.5
    border.color: isFramed ? zqStyle.secondaryTextColor : zqStyle.outlineColor

    Rectangle {
        anchors.centerIn: parent
        visible: parent.isPartial
        width: 8
        height: 2
        radius: 1
        color: zqStyle.accentColor
    }

    IconImage {
        anchors.centerIn: parent
        visible: parent.isChecked
        source: "qrc:/image/check.svg"
        sourceSize: Qt.size(14, 14)
        color: zqStyle.accentTextColor
    }
}
