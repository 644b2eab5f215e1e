import QtQuick 2.15
import QtQuick.Controls.impl 2.15
import QtQuick.Templates 2.15 as T

/// Stands still: an endless animation would redraw the window all the time.
T.BusyIndicator {
    id: control

    implicitWidth: zqStyle.iconSize
    implicitHeight: zqStyle.iconSize

    contentItem: IconImage {
        visible: control.running
        source: "qrc:/image/clock.svg"
        sourceSize: Qt.size(width, height)
        color: zqStyle.secondaryTextColor
    }
}
