import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// How the program starts and behaves, and the hotkeys' files.
ZqSetupPage {
    id: page

    component GeneralSwitch: ZqSetupSwitch { bindedTarget: setup }

    objectName: "generalPage"
    title: qsTr("General")

    ZqDisclaimerPopup {
        id: disclaimer

        onAccepted: setup.setBurnPages(true)
    }

    scrollableContent: [
        GeneralSwitch {
            text: qsTr("Startup logo animation")
            bindedProperty: "isStartupLogoAnimation"
        },
        GeneralSwitch {
            text: qsTr("Restart animation at start")
            bindedProperty: "isAnimationRestart"
        },
        GeneralSwitch {
            text: qsTr("Stay on top")
            bindedProperty: "isStayOnTop"
        },
        GeneralSwitch {
            text: qsTr("Check update")
            bindedProperty: "isCheckUpdate"
        },
        GeneralSwitch {
            text: qsTr("Invert arrow hotkeys to reverse the up/down to the left/right")
            bindedProperty: "isInvertArrows"
        },
        ZqSetupSwitch {
            text: qsTr("Show Burn/Pop apps")
            checked: setup.burnPages
            onToggled: {
                if (checked)
                    disclaimer.open()
                else
                    setup.setBurnPages(false)
                checked = Qt.binding(() => setup.burnPages)
            }
        },
        ZqButton {
            uniqueId: "general_safetyVideo"
            text: qsTr("Laser safety video")
            onClicked: setup.openSafetyUrl()
        },
        ZqTitleText {
            Layout.topMargin: 16
            text: qsTr("Hotkeys")
        },
        ZqSetupHint {
            text: qsTr("Right-click a page, a visualizer, an effect, a button or a slider to give it a key or a pad.")
        },
        RowLayout {
            spacing: 8

            ZqButton {
                uniqueId: "general_importHotkeys"
                text: qsTr("Import Hotkeys")
                onClicked: appCore.shortcutManager.importSettings()
            }

            ZqButton {
                uniqueId: "general_exportHotkeys"
                text: qsTr("Export Hotkeys")
                onClicked: appCore.shortcutManager.exportSettings()
            }
        }
    ]
}
