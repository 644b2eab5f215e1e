import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Moves the burn along one axis, and mirrors it.
RowLayout {
    id: row

    property string title
    property string sliderId
    property string position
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
