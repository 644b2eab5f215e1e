import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "visabstract"

/// Figures to play with. The bottom bar chooses the generator.
ZqApp {
    id: page

    readonly property var generator: appObject.generator

    content: ZqVisAbstractPage {
        objectName: "visAbstract_generatorPage"
        anchors.fill: parent
        visAbstractGenerator: page.generator
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: page.generator.modelVis
            currentIndex: page.generator.modeVis
            toolTip: qsTr("Generator")
            onActivated: page.generator.modeVis = index
        }
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }
}
