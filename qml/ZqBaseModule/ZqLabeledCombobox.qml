import QtQuick 2.15
import QtQuick.Layouts 1.15

/// A choice with its name above it, for the control panel and for pages of controls.
ColumnLayout {
    id: column

    property alias title: titleText.text
    property alias model: box.model
    property alias textRole: box.textRole
    property alias subTextRole: box.subTextRole
    readonly property alias count: box.count
    property alias currentIndex: box.currentIndex
    property alias currentText: box.currentText
    property alias toolTip: box.toolTip
    /// Stands in the box while there is nothing to choose.
    property alias emptyText: box.emptyText

    signal activated(int index)

    spacing: 4
    Layout.fillWidth: true

    ZqSetupText { id: titleText }

    ZqCombobox {
        id: box

        Layout.fillWidth: true
        enabled: count > 0
        onActivated: column.activated(index)
    }
}
