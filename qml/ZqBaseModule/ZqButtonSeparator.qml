import QtQuick 2.15
import QtQuick.Layouts 1.15

/// A hairline between groups of controls.
Rectangle {
    property bool horizontal: false

    implicitWidth: horizontal ? 40 : 1
    implicitHeight: horizontal ? 1 : 20
    Layout.fillWidth: horizontal
    color: zqStyle.lineColor
}
