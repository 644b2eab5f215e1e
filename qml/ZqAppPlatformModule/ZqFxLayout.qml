import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The effects that run and how strongly, and the way to the effect list. A click on one of several selects it: the
/// next click in the list replaces it.
ColumnLayout {
    id: layout

    readonly property var fxManager: appCore.fxManager
    readonly property var group: fxManager.currentGroup
    /// The page has a place for the effect list, or the list is hidden while something is being made.
    readonly property bool isListElsewhere: !mainWindow.isEffectPage
        && (mainWindow.visPlaylistVisibleCount > 0 || mainWindow.isNewEffect)
    /// Nothing is chosen, so that each draw brings as many as the user wants.
    readonly property bool drawsSeveral: group.hasMultipleFx && group.currentEffectIndex < 0
    readonly property bool isInverted: setup.isInvertArrows
    readonly property bool areArrowsFree: !appManager.currentApp || !appManager.currentApp.hasArrowKeys

    enabled: fxManager.isActive
    spacing: 2
    Layout.fillWidth: true

    Shortcut {
        sequences: layout.isInverted ? ["Up", "Down"] : ["Left", "Right"]
        enabled: layout.enabled && !disableKeyInput && layout.areArrowsFree
        onActivated: layout.fxManager.nextRandom()
    }

    // Whatever runs, the controls below stay where the hand knows them.
    RowLayout {
        Layout.preferredHeight: zqStyle.buttonHeight
        Layout.maximumHeight: zqStyle.buttonHeight
        spacing: 8

        ZqSetupText {
            Layout.fillWidth: true
            visible: layout.isListElsewhere
            text: qsTr("Effects")
        }

        ZqButton {
            Layout.fillWidth: true
            uniqueId: "global_effects"
            visible: !layout.isListElsewhere
            text: qsTr("Effects")
            isOn: mainWindow.isEffectPage
            onClicked: {
                mainWindow.isEffectPage = center.isSettingsShown || !mainWindow.isEffectPage
                center.showPages()
            }
        }

        ZqCombobox {
            Layout.preferredWidth: 62
            visible: layout.drawsSeveral && layout.group.effectsModel.count > 0
            model: ["1x", "2x", "3x", "4x"]
            toolTip: qsTr("Effects at once")
            currentIndex: setup.effectsQuantity - 1
            onActivated: setup.effectsQuantity = index + 1
        }
    }

    Column {
        id: names

        readonly property int rowHeight: 22
        /// Room for as many as a draw may bring.
        readonly property int usualRows: Math.max(2, layout.drawsSeveral ? setup.effectsQuantity : 0)

        Layout.fillWidth: true
        Layout.preferredHeight: Math.max(usualRows, namesRepeater.count) * rowHeight

        Repeater {
            id: namesRepeater

            model: layout.group.appliedFxNames.length > 0 ? layout.group.appliedFxNames : [qsTr("No Effect")]

            ZqText {
                readonly property bool isSelected: layout.group.hasMultipleFx && setup.effectsQuantity > 1
                    && layout.group.selectedFxIndex === index

                width: names.width
                height: names.rowHeight
                text: modelData
                font.bold: isSelected
                color: !layout.enabled ? zqStyle.disabledTextColor
                    : isSelected || area.containsMouse ? zqStyle.accentColor : zqStyle.textColor

                MouseArea {
                    id: area

                    anchors.fill: parent
                    enabled: layout.group.hasMultipleFx && layout.group.appliedFxNames.length > 1
                    hoverEnabled: true
                    onClicked: layout.group.selectedFxIndex = parent.isSelected ? -1 : index
                }
            }
        }
    }

    ZqSlider {
        Layout.fillWidth: true
        Layout.topMargin: 6
        title: qsTr("Intensity")
        toolTip: Math.round(100 * value) + "%"
        uniqueId: "global_fxIntensity"
        bindedTarget: layout.fxManager.fxProcessor
        bindedProperty: "intensity"
    }
}
