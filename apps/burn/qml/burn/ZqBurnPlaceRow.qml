import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Moves the burn along one axis, and mirrors it. There is only room to move when the projector's zoom leaves some.
RowLayout {
    id: row

    property string title
    property string sliderId
    property string position
    property bool canMove: false
    property string flipId
    property string flip
    property string flipIcon
    property string flipText

    Layout.fillWidth: true
    spacing: 4

    ZqSlider {
        Layout.fillWidth: true
        title: row.title
        toolTip: Math.round(value)
        uniqueId: row.sliderId
        enabled: row.canMove
        bindedTarget: appObject
        bindedProperty: row.position
    }

    ZqNewButton {
        uniqueId: row.flipId
        source: row.flipIcon
        toolTip: row.flipText
        checkable: true
        checked: appObject[row.flip]
        onToggled: appObject[row.flip] = checked
    }
}
