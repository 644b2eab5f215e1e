import QtQuick 2.15
import QtQuick.Controls.impl 2.15

/// The box of everything that can be ticked.
Rectangle {
    property bool isChecked
    /// Some of those that the box stands for are ticked.
    property bool isPartial
    property bool isHovered
    /// Tab chose it.
    property bool hasFocus

    width: 18
    height: 18
    radius: 5
    color: isChecked ? zqStyle.accentColor : "transparent"
    border.width: hasFocus || !isChecked ? 1.5 : 0
    border.color: hasFocus ? zqStyle.textColor : isHovered ? zqStyle.secondaryTextColor : zqStyle.emptyBoxColor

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
