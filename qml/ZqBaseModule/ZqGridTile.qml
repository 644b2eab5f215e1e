import QtQuick 2.15
import QtQuick.Controls.impl 2.15

/// One tile of a `ZqGridViewWrapper`.
Item {
    id: tile

    property Item wrapper

    readonly property int row: index
    readonly property string text: wrapper.textRole ? model[wrapper.textRole] || "" : modelData
    readonly property string subText: wrapper.subTextRole ? model[wrapper.subTextRole] || "" : ""
    readonly property string picture: (wrapper.iconRole ? model[wrapper.iconRole] : wrapper.pictures[row])
        || wrapper.emptyPicture
    readonly property bool isCurrent: row === wrapper.currentIndex
    readonly property bool isRunning: isCurrent && wrapper.isActive || wrapper.runningIndices.indexOf(row) >= 0
    readonly property bool isChecked: wrapper.enabledRole ? model[wrapper.enabledRole] === true : true

    Rectangle {
        id: card

        anchors.fill: parent
        anchors.margins: 3
        radius: zqStyle.radius
        color: area.pressed ? zqStyle.controlPressedColor
            : tile.isRunning ? zqStyle.chosenColor
            : area.containsMouse ? zqStyle.controlHoverColor : zqStyle.controlColor
        border.width: tile.isCurrent ? 1.5 : 0
        border.color: tile.isRunning ? zqStyle.accentColor : zqStyle.outlineColor
    }

    MouseArea {
        id: area

        property bool isMoving: false

        anchors.fill: card
        hoverEnabled: true
        acceptedButtons: Qt.LeftButton | Qt.RightButton
        preventStealing: tile.wrapper.canMove || tile.wrapper.canDragOut
        onClicked: {
            if (mouse.button === Qt.RightButton)
                tile.wrapper.itemRightClicked(tile.row)
            else if (!isMoving)
                tile.wrapper.itemClicked(tile.row)
        }
        onDoubleClicked: if (mouse.button === Qt.LeftButton) tile.wrapper.itemDoubleClicked(tile.row)
        onPressed: isMoving = false
        onReleased: if (isMoving && tile.wrapper.canDragOut)
            tile.wrapper.itemDropped(tile.row, mapToItem(null, mouse.x, mouse.y))
        onPositionChanged: {
            if (!pressed)
                return
            if (tile.wrapper.canDragOut && (isMoving || !containsMouse)) {
                isMoving = true
                tile.wrapper.itemDragged(tile.row, mapToItem(null, mouse.x, mouse.y))
            }
            const view = tile.GridView.view
            const point = mapToItem(view.contentItem, mouse.x, mouse.y)
            const target = view.indexAt(point.x, point.y)
            if (tile.wrapper.canMove && target >= 0 && target !== tile.row) {
                isMoving = true
                tile.wrapper.itemMoved(tile.row, target)
            }
        }
    }

    Image {
        anchors.left: card.left
        anchors.right: card.right
        anchors.top: card.top
        anchors.bottom: label.top
        anchors.margins: 6
        anchors.bottomMargin: 0
        visible: !!tile.picture
        source: tile.picture
        sourceSize: tile.wrapper.pictureSize
        fillMode: Image.PreserveAspectFit
        asynchronous: true
        opacity: tile.isChecked ? 1 : 0.45
    }

    ZqText {
        id: label

        anchors.left: card.left
        anchors.right: card.right
        anchors.bottom: card.bottom
        anchors.bottomMargin: tile.wrapper.subTextSpace
        anchors.leftMargin: 8
        anchors.rightMargin: 8
        height: tile.wrapper.hasPictures ? tile.wrapper.textHeight : card.height
        text: tile.text
        font.pixelSize: tile.wrapper.hasPictures ? zqStyle.smallTextSize + 1 : zqStyle.textSize
        horizontalAlignment: tile.wrapper.hasPictures ? Text.AlignHCenter : Text.AlignLeft
        wrapMode: Text.Wrap
        maximumLineCount: tile.wrapper.subTextRole ? 1 : 2
        color: tile.isRunning ? zqStyle.accentColor
            : tile.isChecked ? zqStyle.textColor : zqStyle.hintColor
    }

    ZqText {
        anchors.left: label.left
        anchors.right: label.right
        anchors.top: label.bottom
        anchors.topMargin: -4
        text: tile.subText
        elide: Text.ElideMiddle
        font.pixelSize: zqStyle.smallTextSize
        horizontalAlignment: label.horizontalAlignment
        color: zqStyle.hintColor
    }

    Row {
        anchors.right: card.right
        anchors.top: card.top
        anchors.margins: 5
        spacing: 5

        ZqText {
            height: hotkey.height
            text: tile.wrapper.noteRole ? model[tile.wrapper.noteRole] || "" : ""
            font.pixelSize: zqStyle.smallTextSize
            color: zqStyle.secondaryTextColor
        }

        ZqHotkeyText {
            id: hotkey

            text: tile.wrapper.shortcutRole ? model[tile.wrapper.shortcutRole] || "" : ""
        }
    }

    // The tick is quiet: nearly every tile has one.
    Rectangle {
        anchors.left: card.left
        anchors.top: card.top
        anchors.margins: 5
        width: 18
        height: 18
        radius: 5
        visible: !!tile.wrapper.enabledRole
        color: tickArea.containsMouse ? zqStyle.controlPressedColor : "transparent"
        border.width: tile.isChecked ? 0 : 1
        border.color: zqStyle.outlineColor

        IconImage {
            anchors.centerIn: parent
            visible: tile.isChecked
            source: "qrc:/image/check.svg"
            sourceSize: Qt.size(14, 14)
            color: zqStyle.hintColor
        }

        MouseArea {
            id: tickArea

            anchors.fill: parent
            anchors.margins: -5
            hoverEnabled: true
            onClicked: tile.wrapper.itemChecked(tile.row, !tile.isChecked)
        }
    }
}
