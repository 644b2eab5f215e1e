import QtQuick 2.15
import QtQuick.Controls.impl 2.15

/// An icon of the program's family in any colour: "qrc:/image/<name>.svg".
IconImage {
    property int size: zqStyle.iconSize

    sourceSize: Qt.size(size, size)
    color: enabled ? zqStyle.secondaryTextColor : zqStyle.disabledTextColor
}
