import QtQuick 2.15

/// The name of a tile that is dragged out of its list, at the pointer.
Rectangle {
    id: label

    function show(name, point) {
        const place = parent.mapFromItem(null, point.x, point.y)
        nameText.text = name
        x = place.x - width / 2
        y = place.y - height / 2
        visible = true
    }

    width: nameText.implicitWidth + 24
    height: zqStyle.buttonHeight
    visible: false
    radius: zqStyle.radius
    color: zqStyle.controlPressedColor
    border.color: zqStyle.accentColor

    ZqText {
        id: nameText

        anchors.centerIn: parent
    }
}
