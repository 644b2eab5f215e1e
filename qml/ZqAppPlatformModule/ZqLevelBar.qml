import QtQuick 2.15

/// The input's sound level, lit while something on show follows the music.
Rectangle {
    id: bar

    property bool isLit: false
    property int level: 0

    implicitWidth: 100
    implicitHeight: 8
    radius: 4
    color: zqStyle.trackColor

    // The level changes 60 times a second: more than the eye needs, and than drawing without a graphics card bears.
    Timer {
        interval: 66
        repeat: true
        running: bar.visible
        onTriggered: bar.level = soundInputManager.soundLevel
    }

    Rectangle {
        width: Math.round(parent.width * bar.level / 100)
        height: parent.height
        radius: parent.radius
        color: bar.isLit ? zqStyle.accentColor : zqStyle.hintColor
    }
}
