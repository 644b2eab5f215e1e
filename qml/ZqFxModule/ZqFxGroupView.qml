import QtQuick 2.15
import ZqBaseModule 1.0

/// The effects of a group as tiles. A click applies one, or puts it in the place of the one that is selected on the
/// control panel.
ZqGridViewWrapper {
    id: view

    property var group

    /// The user wants to give this effect a hotkey.
    signal setupRequested(string name)

    model: group.effectsModel
    currentIndex: group.currentEffectIndex
    runningIndices: group.appliedFxIndices
    textRole: "name"
    iconRole: "icon"
    emptyPicture: "qrc:/image/ownEffect.svg"
    shortcutRole: "shortcut"
    enabledRole: "isAutoEnabled"
    tickTips: [qsTr("Random picks this"), qsTr("Let Random pick this")]
    minimumTileWidth: width > 620 ? 108 : 84
    canMove: true
    emptyText: qsTr("Effects with a hotkey and your own ones appear here.\nRight-click any effect to give it a hotkey, or put a new one together with +.")

    // "No Effect" stands alone.
    ZqStateText {
        anchors.horizontalCenter: parent.horizontalCenter
        y: Math.max(view.view.cellHeight + zqStyle.contentMargin, (parent.height - height) / 2)
        width: parent.width - 2 * zqStyle.contentMargin
        visible: view.model.count === 1 && !view.group.hasCustomEffects
        text: qsTr("Everything plays as it is.\nChoose Random or Color above to bend, turn and paint it.")
    }

    onItemClicked: {
        if (group.hasMultipleFx && group.selectedFxIndex >= 0)
            group.selectMultipleFxIndex(index)
        else
            group.setCurrentEffectIndex(index)
    }
    onItemDoubleClicked: if (model.get(index).isManual) center.editEffect(model.get(index).name)
    onItemRightClicked: setupRequested(model.get(index).name)
    onItemChecked: model.get(index).isAutoEnabled = isChecked
    onItemMoved: model.move(from, to)
}
