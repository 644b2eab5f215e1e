import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "com"

/// The controls of the current generator.
ZqPage {
    id: page

    property var visAbstractGenerator
    property string idSuffix: "common"

    readonly property var localModel: visAbstractGenerator.generators[visAbstractGenerator.modeVis].model

    scrollableContent: [
        GridLayout {
            Layout.fillWidth: true
            columns: 2
            columnSpacing: zqStyle.spacing
            rowSpacing: zqStyle.spacing

            Repeater {
                model: page.localModel.lockModesTitles

                ZqVisAbstractLockButton {
                    localModel: page.localModel
                    lockedMode: index
                }
            }
        },
        Repeater {
            model: page.visAbstractGenerator.generators

            ZqVisAbstComVisPage {
                Layout.fillWidth: true
                visible: index === page.visAbstractGenerator.modeVis
                objectName: modelData.pageId
                idSuffix: page.idSuffix + modelData.pageId
                localModel: modelData.model
            }
        }
    ]

    // Each figure may have as many controls as it likes: what is clicked again and again stands still below them.
    pageScrollView.anchors.bottomMargin: tools.height + 2 * zqStyle.spacing

    ZqButtonSeparator {
        y: page.pageScrollView.height
        width: parent.width
        horizontal: true
    }

    ZqVisAbstractToolPanel {
        id: tools

        anchors.bottom: parent.bottom
        anchors.bottomMargin: zqStyle.spacing
        anchors.horizontalCenter: parent.horizontalCenter
        width: Math.min(page.maximumContentWidth, parent.width - 2 * zqStyle.contentMargin)
        visGenerator: page.visAbstractGenerator
    }

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: page.visAbstractGenerator
        hasPrevious: page.visAbstractGenerator.hasPrevious
        previousTip: qsTr("The figure before")
        nextTip: qsTr("Another figure")
    }

    ZqVisPlaylistCounter { isVisible: page.visible }
}
