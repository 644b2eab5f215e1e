import QtQuick 2.15
import QtQuick.Controls 2.15
import Corvane 1.0

/// A switch for one bool property of an object; with a text it fills its row.
Switch {
    id: control

    property var bindedTarget
    property string bindedProperty
    property string toolTip
    /// It guards people while it is on: the way back there is never held up.
    property bool isGuard: false

    // The second one of a double click, which many make by habit, must not switch a safety zone off again.
    onToggled: if (checked || !isGuard) hurry.begin()

    ZqCover {
        id: hurry

        anchors.fill: parent
        isRenewed: true
    }

    onCheckedChanged: if (isComplete && bindedTarget && bindedTarget[bindedProperty] !== checked)
        bindedTarget.setProperty(bindedProperty, checked)

    onBindedTargetChanged: if (isComplete) follower.init(control)
    property bool isComplete: false
    Component.onCompleted: {
        follower.init(control)
        isComplete = true
    }

    ZqSwitchObj { id: follower }

    ToolTip.text: toolTip
    ToolTip.visible: !!toolTip && hovered
}
