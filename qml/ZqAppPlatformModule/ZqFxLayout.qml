import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The effect that runs, and the way to the effect list.
RowLayout {
    id: layout

    readonly property var fxManager: appCore.fxManager
    readonly property var group: fxManager && fxManager.currentGroup ? fxManager.currentGroup : null
    readonly property bool isListShown: mainWindow.isEffectBeside || !mainWindow.hasEffectList
    readonly property bool isInverted: !!setup && setup.isInvertArrows === true
    readonly property string pageId: appManager.currentApp ? appManager.currentApp.appId : ""

    visible: !!fxManager
    enabled: !!fxManager && fxManager.isActive
    spacing: 8
    Layout.fillWidth: true

    Shortcut {
        sequences: layout.isInverted ? ["Up", "Down"] : ["Left", "Right"]
        enabled: layout.enabled && !disableKeyInput && layout.pageId !== "gamesApp" && layout.pageId !== "drawApp"
        onActivated: layout.fxManager.nextRandom()
    }

    ZqSetupText {
        visible: layout.isListShown
        text: qsTr("Effects")
    }

    ZqButton {
        uniqueId: "global_effects"
        visible: !layout.isListShown
        text: qsTr("Effects")
        checked: mainWindow.isEffectPage
        onClicked: mainWindow.isEffectPage = !mainWindow.isEffectPage
    }

    ZqText {
        Layout.fillWidth: true
        horizontalAlignment: Text.AlignRight
        text: layout.group ? layout.group.appliedFxShortName : qsTr("No Effect")
    }

    ZqCombobox {
        Layout.preferredWidth: 62
        visible: !!layout.group && layout.group.effectsModel.count > 0 && layout.group.currentEffectIndex < 0
            && layout.group.hasMultipleFx
        model: ["1x", "2x", "3x", "4x"]
        toolTip: qsTr("Effects at once")
        currentIndex: setup && setup.effectsQuantity ? setup.effectsQuantity - 1 : 0
        onActivated: setup.effectsQuantity = index + 1
    }
}
