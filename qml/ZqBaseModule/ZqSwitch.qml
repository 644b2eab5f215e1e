import QtQuick 2.15
import QtQuick.Controls 2.15

/// A switch for one bool property of an object; with a text it fills its row.
Switch {
    id: control

    property var bindedTarget
    property string bindedProperty
    property string toolTip

    readonly property bool isBound: !!bindedTarget && !!bindedProperty

    checked: isBound ? bindedTarget[bindedProperty] : false
    onCheckedChanged: if (isBound && bindedTarget[bindedProperty] !== checked)
        bindedTarget.setProperty(bindedProperty, checked)

    ToolTip.text: toolTip
    ToolTip.visible: !!toolTip && hovered
}
