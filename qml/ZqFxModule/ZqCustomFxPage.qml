import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Puts an effect together from others: all there are on the left, the new one on the right. It runs meanwhile.
ZqBarPanel {
    id: page

    readonly property var editor: customFxEditor

    /// What is dragged, and where.
    property string draggedName
    property point dragPoint

    function drag(model, row, point) {
        draggedName = model.effectName(row)
        dragPoint = mapFromItem(null, point.x, point.y)
    }

    /// True when a tile was let go over that panel.
    function drop(panel, point) {
        draggedName = ""
        return panel.contains(panel.mapFromItem(null, point.x, point.y))
    }

    onVisibleChanged: mainWindow.isNewEffect = visible

    Binding {
        target: page.editor
        property: "isActive"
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
                onItemDragged: page.drag(model, index, point)
                onItemDropped: if (page.drop(rightPanel, point)) page.editor.addNew(index)
            }

            ZqCustomFxRightPanel {
                id: rightPanel

                title: page.editor.loadedName || qsTr("New effect")
                model: page.editor.newEffectsModel
                onItemDoubleClicked: page.editor.removeNew(index)
                onItemDragged: page.drag(model, index, point)
                onItemDropped: if (page.drop(leftPanel, point)) page.editor.removeNew(index)
            }
        },
        Rectangle {
            x: page.dragPoint.x - width / 2
            y: page.dragPoint.y - height / 2
            width: dragText.implicitWidth + 24
            height: zqStyle.buttonHeight
            visible: !!page.draggedName
            radius: zqStyle.radius
            color: zqStyle.controlPressedColor
            border.color: zqStyle.accentColor

            ZqText {
                id: dragText

                anchors.centerIn: parent
                text: page.draggedName
            }
        }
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
