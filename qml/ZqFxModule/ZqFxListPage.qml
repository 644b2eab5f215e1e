import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The effects to pick from: their groups, and below them the entries of the current one.
ZqBarPanel {
    id: page

    readonly property var fxManager: appCore.fxManager
    readonly property var group: fxManager.currentGroup
    readonly property bool isWide: width > 620

    content: [
        Rectangle {
            id: header

            width: parent.width
            height: groupRow.height + 2 * zqStyle.bottomBarMargin
            color: zqStyle.panelColor

            GridLayout {
                id: groupRow

                x: zqStyle.bottomBarMargin
                y: zqStyle.bottomBarMargin
                width: parent.width - 2 * x
                columns: page.isWide ? 4 : 2
                columnSpacing: zqStyle.bottomBarMargin
                rowSpacing: zqStyle.bottomBarMargin

                Repeater {
                    model: page.fxManager.groups

                    ZqNewButton {
                        Layout.fillWidth: true
                        Layout.preferredWidth: 100 // all the same
                        uniqueId: "effects_" + groupId
                        source: page.width < 280 ? "" : model.icon
                        // "Effects" goes without saying where there is no room for it.
                        text: width < 150 ? title.replace(qsTr(" Effects"), "") : title
                        isOn: index === page.fxManager.currentGroupIndex
                        onClicked: page.fxManager.setCurrentGroupIndex(index)
                    }
                }
            }
        },
        Repeater {
            model: page.fxManager.groups

            ZqFxGroupView {
                anchors.fill: parent
                anchors.topMargin: header.height
                visible: index === page.fxManager.currentGroupIndex
                group: qtObject
                columnCount: page.isWide || !mainWindow.isEffectBeside ? mainWindow.gridTotalColumns
                    : mainWindow.gridTotalColumns - mainWindow.gridLeftColumns
                onSetupRequested: setupPopup.openFor(name)
            }
        }
    ]

    ZqVisibilityDelegate {
        /// Null while nothing is chosen, and for a moment after the user's own effects were removed.
        readonly property var chosen: page.group.currentEffectIndex < 0 ? null
            : page.group.effectsModel.get(page.group.currentEffectIndex)
        readonly property string chosenName: chosen ? chosen.name : ""
        readonly property bool isOwnChosen: page.group.hasCustomEffects && !!chosen && chosen.isManual

        id: tools

        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqNewButton {
            uniqueId: "effects_select"
            source: "qrc:/image/checklist.svg"
            toolTip: qsTr("Select all or none")
            visible: page.group.effectsModel.count > 1
            onClicked: mainWindow.openSelectAllPopup(page.group)
        }

        ZqNewButton {
            uniqueId: "effects_save"
            source: "qrc:/image/save.svg"
            toolTip: qsTr("Save these effects as one")
            visible: !page.group.hasCustomEffects && page.group.currentEffectIndex < 0
                && page.group.appliedFxNames.length > 1
            onClicked: setupPopup.openForNew(page.group.appliedFxNames)
        }

        ZqNewButton {
            uniqueId: "effects_new"
            source: "qrc:/image/plus.svg"
            toolTip: qsTr("Put a new effect together")
            visible: page.group.hasCustomEffects
            onClicked: center.editEffect("")
        }

        ZqNewButton {
            uniqueId: "effects_rename"
            source: "qrc:/image/edit.svg"
            toolTip: qsTr("Rename the chosen effect")
            visible: tools.isOwnChosen
            onClicked: customFxManager.rename(tools.chosenName)
        }

        ZqNewButton {
            uniqueId: "effects_remove"
            source: "qrc:/image/trash.svg"
            toolTip: qsTr("Remove the chosen effect")
            visible: tools.isOwnChosen
            onClicked: customFxManager.remove(tools.chosenName)
        }
    }

    ZqNewButton {
        parent: page.bottomBar.rightCornerPanelLayout
        uniqueId: "effects_maximize"
        source: mainWindow.isEffectPage ? "qrc:/image/fullscreen_exit.svg" : "qrc:/image/fullscreen.svg"
        toolTip: mainWindow.isEffectPage ? qsTr("Back to the page") : qsTr("Effects only")
        onClicked: mainWindow.isEffectPage = !mainWindow.isEffectPage
    }

    ZqFxSetupPopup { id: setupPopup }
}
