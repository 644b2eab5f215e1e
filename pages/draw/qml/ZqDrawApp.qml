import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "draw"

/// People draw on the beam: the canvas is the laser field.
ZqApp {
    id: page

    content: ZqDrawPage { anchors.fill: parent }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: appObject.canvas.toolList
            currentIndex: appObject.canvas.tool
            toolTip: qsTr("Tool")
            onActivated: appObject.canvas.tool = index
        }
    }
}
