import QtQuick 2.15

/// Four quarters, of which one is lit; the light moves on with each beat.
Grid {
    id: square

    /// 0 to 3.
    property int cycle

    columns: 2
    spacing: 3

    Repeater {
        model: 4

        Rectangle {
            width: 18
            height: 18
            radius: 4
            color: index === square.cycle ? zqStyle.accentColor : zqStyle.trackColor
        }
    }
}
