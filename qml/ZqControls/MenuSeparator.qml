import QtQuick 2.15
import QtQuick.Templates 2.15 as T

T.MenuSeparator {
    implicitWidth: 160
    implicitHeight: 9
    verticalPadding: 4

    contentItem: Rectangle { color: zqStyle.outlineColor }
}
