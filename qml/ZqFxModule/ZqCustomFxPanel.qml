import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// One of the two lists of the effect editor, below its title and a button for the chosen tile.
ColumnLayout {
    id: panel

    property alias title: titleText.text
    property alias buttonSource: button.source
    property alias buttonId: button.uniqueId
    property alias buttonToolTip: button.toolTip
    property alias model: grid.model
    property alias canMove: grid.canMove
    property alias emptyText: grid.emptyText
    readonly property alias count: grid.count

    signal itemDoubleClicked(int index)
    signal itemDragged(string name, point point)
    signal itemDropped(int index, point point)

    Layout.fillWidth: true
    Layout.fillHeight: true
    Layout.preferredWidth: 100 // both the same
    spacing: 0

    Rectangle {
        Layout.fillWidth: true
        implicitHeight: zqStyle.panelHeight
        color: zqStyle.panelColor

        ZqTitleText {
            id: titleText

            anchors.fill: parent
            anchors.leftMargin: zqStyle.spacing
            anchors.rightMargin: button.width + zqStyle.spacing
        }

        ZqNewButton {
            id: button

            anchors.right: parent.right
            anchors.rightMargin: zqStyle.bottomBarMargin
            anchors.verticalCenter: parent.verticalCenter
            isRepeatable: true
            enabled: grid.currentIndex >= 0 && grid.currentIndex < grid.count
            onClicked: panel.itemDoubleClicked(grid.currentIndex)
        }
    }

    ZqGridViewWrapper {
        id: grid

        Layout.fillWidth: true
        Layout.fillHeight: true
        columnCount: mainWindow.gridTotalColumns / 2
        textRole: "nameRole"
        iconRole: "iconRole"
        minimumTileWidth: 100
        isActive: false
        canDragOut: true
        onItemClicked: currentIndex = index
        onItemDoubleClicked: panel.itemDoubleClicked(index)
        onItemDragged: panel.itemDragged(name, point)
        onItemDropped: panel.itemDropped(index, point)
        onItemMoved: {
            model.move(from, to)
            currentIndex = to
        }
    }
}
