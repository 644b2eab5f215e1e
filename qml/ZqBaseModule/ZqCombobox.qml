import QtQuick 2.15
import QtQuick.Controls 2.15

/// A choice from a list. Bind `currentIndex` to the object and write it back in `onActivated`.
ComboBox {
    id: box

    property string toolTip
    /// Stands in the box while there is nothing to choose.
    property string emptyText

    displayText: count > 0 ? currentText : emptyText

    ToolTip.text: toolTip
    ToolTip.visible: !!toolTip && hovered && !popup.visible
}
