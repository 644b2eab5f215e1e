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

    readonly property var generator: visAbstractGenerator.generators[visAbstractGenerator.modeVis].generator

    scrollableContent: [
        GridLayout {
            Layout.fillWidth: true
            columns: 2
            columnSpacing: zqStyle.spacing
            rowSpacing: zqStyle.spacing

            Repeater {
                model: page.generator.model.lockModesTitles

                ZqVisAbstractLockButton {
                    localModel: page.generator.model
                    lockedMode: index
                }
            }
        },
        ZqStackLayout {
            Layout.fillWidth: true
            Layout.fillHeight: false
            currentIndex: page.visAbstractGenerator.modeVis

            Repeater {
                model: page.visAbstractGenerator.generators

                ZqVisAbstComVisPage {
                    objectName: modelData.pageId
                    idSuffix: page.idSuffix + modelData.pageId
                    localModel: modelData.generator.model
                }
            }
        },
        ZqButtonSeparator { horizontal: true },
        ZqVisAbstractToolPanel {
            Layout.fillWidth: true
            visGenerator: page.visAbstractGenerator
        }
    ]

    ZqVisManagerControlPanel {
        visible: page.visible
        visManager: page.visAbstractGenerator
        hasPrevious: page.generator.hasPrevious
    }

    ZqVisPlaylistCounter { isVisible: page.visible }
}
