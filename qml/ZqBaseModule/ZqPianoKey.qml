import QtQuick 2.15

/// A key of the on-screen keyboard.
Rectangle {
    id: key

    property int note
    property string label
    property bool isBlack: false
    /// Sounds now, whoever plays it.
    property bool isLit: false

    signal played(int note, bool isOn)

    radius: 5
    color: isLit || area.pressed ? zqStyle.accentColor : isBlack ? zqStyle.backgroundColor : zqStyle.secondaryTextColor
    border.color: zqStyle.backgroundColor

    ZqText {
        anchors.horizontalCenter: parent.horizontalCenter
        anchors.bottom: parent.bottom
        anchors.bottomMargin: 8
        text: key.label
        color: key.isLit || area.pressed ? zqStyle.accentTextColor
            : key.isBlack ? zqStyle.secondaryTextColor : zqStyle.backgroundColor
    }

    MouseArea {
        id: area

        anchors.fill: parent
        onPressed: key.played(key.note, true)
        onReleased: key.played(key.note, false)
        onCanceled: key.played(key.note, false)
    }
}
