import QtQuick 2.15
import QtQuick.Controls 2.15

/// The choice of a bar. With an `itemEnabledRole` each row has a check box that writes this property of its object.
ZqCombobox {
    id: box

    property string itemEnabledRole

    flat: true
    implicitWidth: 150
    font.weight: Font.Medium

    delegate: ItemDelegate {
        id: row

        readonly property var item: box.itemEnabledRole ? model.qtObject : null

        width: ListView.view.width
        rightPadding: check.visible ? check.width + 12 : 10
        text: box.textRole ? model[box.textRole] : modelData
        highlighted: box.currentIndex === index
        isMarked: box.highlightedIndex === index

        CheckBox {
            id: check

            anchors.right: parent.right
            anchors.rightMargin: 8
            anchors.verticalCenter: parent.verticalCenter
            visible: !!row.item
            checked: row.item ? row.item[box.itemEnabledRole] : false
            onToggled: row.item[box.itemEnabledRole] = checked
        }
    }
}
