import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// How the lights of the keys die away, and the mode that places them.
ZqApp {
    id: page

    content: ZqPage {
        anchors.fill: parent
        maximumContentWidth: 560

        scrollableContent: ColumnLayout {
            Layout.fillWidth: true
            spacing: zqStyle.contentMargin

            ZqTextSwitch {
                text: qsTr("Edit Mode")
                bindedTarget: appObject
                bindedProperty: "isEditModeEnabled"
            }

            ZqSlider {
                Layout.fillWidth: true
                visible: !appObject.isEditModeEnabled
                title: qsTr("Note Released Decay")
                toolTip: Math.round(value)
                uniqueId: "midiKeyPage_released_decay"
                bindedTarget: appObject
                bindedProperty: "releasedDecay"
            }

            ZqSlider {
                Layout.fillWidth: true
                visible: !appObject.isEditModeEnabled
                title: qsTr("Note Pressed Decay")
                toolTip: Math.round(value)
                uniqueId: "midiKeyPage_pressed_decay"
                bindedTarget: appObject
                bindedProperty: "pressedDecay"
            }

            ZqSlider {
                Layout.fillWidth: true
                visible: !appObject.isEditModeEnabled
                title: qsTr("Note Sustained Decay")
                toolTip: Math.round(value)
                uniqueId: "midiKeyPage_sustained_decay"
                bindedTarget: appObject
                bindedProperty: "sustainedDecay"
            }

            ZqSlider {
                Layout.fillWidth: true
                visible: appObject.isEditModeEnabled
                title: qsTr("Arrow sensibility")
                toolTip: Math.round(value)
                uniqueId: "midiKeyPage_editSensibility"
                bindedTarget: appObject
                bindedProperty: "editSensibility"
            }

            ZqText {
                Layout.fillWidth: true
                visible: appObject.isEditModeEnabled
                wrapMode: Text.Wrap
                lineHeight: 1.4
                text: [
                    qsTr("1. Check that the guide line runs along the middle of all keys, and the side lines along the outer edges of the first and the last one."),
                    qsTr("2. Press a piano key to select it. A key that never had a place appears in the middle, or beside its neighbor."),
                    qsTr("3. Move it with the arrow keys, and size it with Shift and the arrow keys."),
                    qsTr("4. Press S to save it: it turns green."),
                    qsTr("5. Repeat this for every key, then leave the edit mode.")
                ].join("\n")
            }

            ZqStateText {
                Layout.fillWidth: true
                visible: !midiHandler.isInputActive
                text: qsTr("No keyboard is in use.\nPlug one in, then choose it in the settings, under Midi.")
            }
        }
    }
}
