import QtQuick 2.15
import QtQuick.Controls 2.15

/// One tile of a `ZqGridViewWrapper`. The window holds hundreds, and builds dozens at a change of group: what few of
/// them show is only built for those.
MouseArea {
    id: tile

    property Item wrapper

    readonly property int row: index
    readonly property string text: wrapper.textRole ? model[wrapper.textRole] || "" : modelData
    readonly property string subText: wrapper.subTextRole ? model[wrapper.subTextRole] || "" : ""
    readonly property string note: wrapper.noteRole ? model[wrapper.noteRole] || "" : ""
    readonly property string hotkey: wrapper.shortcutRole ? model[wrapper.shortcutRole] || "" : ""
    readonly property bool isCurrent: row === wrapper.currentIndex
    readonly property bool isRunning: isCurrent && wrapper.isActive || wrapper.runningIndices.indexOf(row) >= 0
    readonly property bool isChecked: wrapper.enabledRole ? model[wrapper.enabledRole] === true : true

    readonly property bool isOnTick: containsMouse && isTickAt(mouseX, mouseY)
    /// Of the press under way, or the last one.
    property bool isTicking: false
    property bool isMoving: false
    property bool isDoubleClick: false

    function isTickAt(x, y) { return !!wrapper.enabledRole && x < 31 && y < 31 }

    hoverEnabled: true
    acceptedButtons: Qt.LeftButton | Qt.RightButton
    preventStealing: wrapper.canMove || wrapper.canDragOut

    onEntered: {
        if (wrapper.toolTips[row]) {
            ToolTip.delay = 500
            ToolTip.show(wrapper.toolTips[row])
        }
    }
    onExited: if (wrapper.toolTips[row]) ToolTip.hide()
    onPressed: {
        isTicking = isTickAt(mouse.x, mouse.y)
        isMoving = false
        isDoubleClick = false
    }
    onClicked: {
        if (mouse.button === Qt.RightButton)
            wrapper.itemRightClicked(row)
        else if (isTicking)
            wrapper.itemChecked(row, !isChecked)
        else if (!isMoving)
            wrapper.itemClicked(row)
    }
    onDoubleClicked: {
        if (isTicking)
            mouse.accepted = false // the second click counts as one
        else
            isDoubleClick = mouse.button === Qt.LeftButton
    }
    // Only now, as it may hide the tile: one that never sees the release takes the next click for it.
    onReleased: {
        if (isMoving && wrapper.canDragOut)
            wrapper.itemDropped(row, mapToItem(null, mouse.x, mouse.y))
        else if (isDoubleClick && !isMoving)
            wrapper.itemDoubleClicked(row)
        if (!visible)
            mainWindow.ignoreClicksAt(mapToItem(null, mouse.x, mouse.y), true)
    }
    onPositionChanged: {
        if (!pressed || isTicking)
            return
        if (wrapper.canDragOut && (isMoving || !containsMouse)) {
            isMoving = true
            wrapper.itemDragged(text, mapToItem(null, mouse.x, mouse.y))
        }
        const point = mapToItem(wrapper.view.contentItem, mouse.x, mouse.y)
        const target = wrapper.view.indexAt(point.x, point.y)
        if (wrapper.canMove && target >= 0 && target !== row) {
            isMoving = true
            wrapper.itemMoved(row, target)
        }
    }

    Rectangle {
        anchors.fill: parent
        anchors.margins: 3
        radius: zqStyle.radius
        color: tile.pressed && !tile.isTicking ? zqStyle.controlPressedColor
            : tile.isRunning ? zqStyle.chosenColor
            : tile.containsMouse ? zqStyle.controlHoverColor : zqStyle.controlColor
        border.width: tile.isCurrent ? 1.5 : 0
        border.color: tile.isRunning ? zqStyle.accentColor : zqStyle.secondaryTextColor
    }

    Image {
        x: 9
        y: 9
        width: tile.wrapper.pictureSize.width
        height: tile.wrapper.pictureSize.height
        source: (tile.wrapper.iconRole ? model[tile.wrapper.iconRole] : tile.wrapper.pictures[tile.row])
            || tile.wrapper.emptyPicture
        sourceSize: tile.wrapper.pictureSize
        fillMode: Image.PreserveAspectFit
        asynchronous: true
        opacity: tile.isChecked ? 1 : 0.45
    }

    ZqText {
        id: label

        x: 11
        y: tile.wrapper.hasPictures ? tile.wrapper.pictureHeight - 3 : 3
        width: tile.width - 22
        height: tile.wrapper.hasPictures ? tile.wrapper.textHeight : tile.height - 6
        // The A of "Tiles A" never stands alone in a line.
        text: tile.text.replace(/ (\S)$/, "\u00a0$1")
        font.pixelSize: tile.wrapper.hasPictures ? zqStyle.smallTextSize + 1 : zqStyle.textSize
        horizontalAlignment: tile.wrapper.hasPictures ? Text.AlignHCenter : Text.AlignLeft
        wrapMode: Text.Wrap
        maximumLineCount: tile.wrapper.subTextRole ? 1 : 2
        color: tile.isRunning ? zqStyle.accentColor
            : tile.isChecked ? zqStyle.textColor : zqStyle.hintColor
    }

    Loader {
        active: !!tile.subText || !!tile.note || !!tile.hotkey || !tile.isChecked || tile.isOnTick
        sourceComponent: Item {
            ZqText {
                x: label.x
                y: label.y + label.height - 4
                width: label.width
                text: tile.subText
                elide: Text.ElideMiddle
                font.pixelSize: zqStyle.smallTextSize
                horizontalAlignment: label.horizontalAlignment
                color: zqStyle.hintColor
            }

            Row {
                x: tile.width - width - 8
                y: 8
                spacing: 5

                ZqText {
                    height: keyCap.height
                    text: tile.note
                    font.pixelSize: zqStyle.smallTextSize
                    color: zqStyle.secondaryTextColor
                }

                ZqHotkeyText {
                    id: keyCap

                    text: tile.hotkey
                }
            }

            // The tick's box.
            Rectangle {
                x: 8
                y: 8
                width: 18
                height: 18
                radius: 5
                color: tile.isOnTick ? zqStyle.controlPressedColor : "transparent"
                border.width: tile.isChecked ? 0 : 1
                border.color: zqStyle.emptyBoxColor
                ToolTip.text: tile.wrapper.tickTips[tile.isChecked ? 0 : 1]
                ToolTip.visible: tile.isOnTick
                ToolTip.delay: 500
            }
        }
    }

    Loader {
        active: tile.wrapper.hasMoveHandles
        sourceComponent: Image {
            x: tile.width - width - 8
            y: label.y - height - 2
            source: "qrc:/image/handle.svg"
            sourceSize: Qt.size(14, 14)
            opacity: 0.42
        }
    }

    // The tick is quiet: nearly every tile has one. Dimmed and not dyed, so that all share one picture.
    Image {
        x: 10
        y: 10
        visible: !!tile.wrapper.enabledRole && tile.isChecked
        source: "qrc:/image/check.svg"
        sourceSize: Qt.size(14, 14)
        opacity: 0.42
    }
}
