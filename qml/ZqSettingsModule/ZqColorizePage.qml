import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// One hue and one random colour effect for the whole show: on which pages, and which.
ZqSetupPage {
    id: page

    readonly property var colorStyle: setup.colorStyle

    function updateAll() {
        let isAll = true
        for (let i = 0; i < effects.count; ++i) {
            const effect = effects.itemAt(i) // null while the page is being built
            isAll = isAll && !!effect && effect.checked
        }
        allSwitch.checked = isAll
    }

    objectName: "colorizePage"
    title: qsTr("Colorize")

    scrollableContent: [
        ZqTitleText { text: qsTr("Pages") },
        ZqStateText {
            visible: page.colorStyle.model.length === 0
            text: qsTr("This build has no page that can be recolored.")
        },
        ZqSettingsGrid {
            Repeater {
                model: page.colorStyle.model

                ZqSetupSwitch {
                    text: model.nameRole
                    bindedTarget: page.colorStyle.model.get(index)
                    bindedProperty: "enabled"
                }
            }
        },
        ZqTitleText {
            Layout.topMargin: 16
            text: qsTr("Color")
        },
        ZqSetupSwitch {
            text: qsTr("Random Color")
            bindedTarget: page.colorStyle
            bindedProperty: "isRandomColor"
        },
        ZqColorSlider {
            Layout.fillWidth: true
            enabled: !page.colorStyle.isRandomColor
            title: qsTr("Base Color")
            uniqueId: "colorize_baseColor"
            bindedTarget: page.colorStyle
            bindedProperty: "baseColor"
        },
        RowLayout {
            Layout.topMargin: 16

            ZqTitleText {
                Layout.fillWidth: true
                text: qsTr("Effects")
            }

            ZqSwitch {
                id: allSwitch

                toolTip: qsTr("All effects, or none")
                onToggled: page.colorStyle.setEnabledAll(checked)
            }
        },
        ZqSettingsGrid {
            Repeater {
                id: effects

                model: page.colorStyle.effectsModel
                onCountChanged: Qt.callLater(page.updateAll)

                ZqSetupSwitch {
                    text: model.nameRole
                    checked: model.enabledRole
                    onCheckedChanged: Qt.callLater(page.updateAll)
                    onToggled: page.colorStyle.setEnabled(model.nameRole, checked)
                }
            }
        }
    ]
}
