import QtQuick 2.15
import QtQuick.Controls.impl 2.15

/// The box of everything that can be ticked.
Rectangle {
    property bool isChecked
    property bool isFramed

    width: 18
    height: 18
    radius: 5
    color: isChecked ? zqStyle.accentColor : "transparent"
    border.width: isChecked ? 0 : 1.5
    border.color: isFramed ? zqStyle.secondaryTextColor : zqStyle.outlineColor

    IconImage {
        anchors.centerIn: parent
        visible: parent.isChecked
        source: "qrc:/image/check.svg"
        sourceSize: Qt.size(14, 14)
        color: zqStyle.accentTextColor
    }
}
