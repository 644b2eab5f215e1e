import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Puts an effect together from others: all there are on the left, the new one on the right. It runs meanwhile.
ZqBarPanel {
    id: page

    readonly property var editor: customFxEditor

    /// True when a tile was let go over that panel.
    function drop(panel, point) {
        dragLabel.visible = false
        return panel.contains(panel.mapFromItem(null, point.x, point.y))
    }

    Binding {
        target: page.editor
        property: "isActive"
        value: page.visible
    }

    Binding {
        target: mainWindow
        property: "isNewEffect"
        value: page.visible
    }

    content: [
        RowLayout {
            anchors.fill: parent
            spacing: zqStyle.effectSpacing

            ZqCustomFxLeftPanel {
                id: leftPanel

                model: page.editor.effectsModel
                onItemDoubleClicked: page.editor.addNew(index)
                onItemDragged: dragLabel.show(name, point)
                onItemDropped: if (page.drop(rightPanel, point)) page.editor.addNew(index)
            }

            ZqCustomFxRightPanel {
                id: rightPanel

                title: page.editor.loadedName || qsTr("New effect")
                model: page.editor.newEffectsModel
                onItemDoubleClicked: page.editor.removeNew(index)
                onItemDragged: dragLabel.show(name, point)
                onItemDropped: if (page.drop(leftPanel, point)) page.editor.removeNew(index)
            }
        },
        ZqDragLabel { id: dragLabel }
    ]

    ZqVisibilityDelegate {
        parent: page.bottomBar.rightPanelLayout
        isVisible: page.visible

        ZqButton {
            uniqueId: "customEffect_cancel"
            text: qsTr("Cancel")
            filled: false
            onClicked: if (page.editor.checkForUnsaved()) center.showPages()
        }

        ZqButton {
            uniqueId: "customEffect_save"
            text: qsTr("Save")
            highlighted: enabled
            enabled: rightPanel.count > 0
            onClicked: if (page.editor.save()) center.showPages()
        }
    }
}
