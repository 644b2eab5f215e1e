import QtQuick 2.15
import ZqBaseModule 1.0

/// The keys that play the show on the page on show. The line keeps its place where they rest.
Item {
    id: line

    readonly property string upDown: "↑ ↓"
    readonly property string leftRight: "← →"
    readonly property bool hasEffectKeys: appCore.fxManager.isActive
        && (!appManager.currentApp || !appManager.currentApp.hasArrowKeys)

    implicitHeight: 14

    component Key: ZqText {
        height: line.height
        font.pixelSize: zqStyle.smallTextSize
        color: zqStyle.secondaryTextColor
    }

    Key {
        x: 4
        visible: mainWindow.stepPanelCount > 0
        text: (setup.isInvertArrows ? line.leftRight : line.upDown) + "  " + qsTr("next figure")
    }

    Key {
        anchors.right: parent.right
        anchors.rightMargin: 4
        visible: line.hasEffectKeys
        text: (setup.isInvertArrows ? line.upDown : line.leftRight) + "  " + qsTr("new effect")
    }
}
