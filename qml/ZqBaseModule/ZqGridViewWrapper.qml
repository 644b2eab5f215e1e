import QtQuick 2.15
import QtQuick.Controls 2.15

/// Tiles to choose from: a picture, a name, a hotkey, and a tick for what autoplay visits. Every role is optional.
Item {
    id: grid

    property alias model: view.model
    /// Fewer when the tiles would get too narrow.
    property int columnCount: mainWindow.gridTotalColumns
    /// Bind to the object; the grid never changes it.
    property int currentIndex: -1
    /// The chosen tile plays; otherwise it is only marked.
    property bool isActive: true
    /// Empty for a model of plain strings.
    property string textRole
    property string iconRole
    /// The tiles' pictures in place of a role.
    property var pictures: []
    /// For tiles that have none yet.
    property string emptyPicture
    /// What else a tile can do.
    property var toolTips: []
    property string shortcutRole
    property string enabledRole
    /// What its tick and its empty box say.
    property var tickTips: [qsTr("Autoplay visits this"), qsTr("Let autoplay visit this")]
    /// A word or two in the corner.
    property string noteRole
    /// A second, quiet line below the name of tiles with a picture.
    property string subTextRole
    /// Rows that run besides the current one.
    property var runningIndices: []
    /// A tile can be dragged to another place; `itemMoved` does it.
    property bool canMove: false
    /// Tells that the tiles can be moved.
    property bool hasMoveHandles: false
    /// A tile can be dragged to another place of the window, which the page takes care of.
    property bool canDragOut: false
    /// Says what would fill the empty grid and how.
    property string emptyText

    property alias view: view
    readonly property int count: view.count

    signal itemClicked(int index)
    signal itemDoubleClicked(int index)
    signal itemRightClicked(int index)
    signal itemChecked(int index, bool isChecked)
    signal itemMoved(int from, int to)
    /// Points in the window.
    signal itemDragged(string name, point point)
    signal itemDropped(int index, point point)

    readonly property bool hasPictures: iconRole !== "" || pictures.length > 0
    readonly property int textHeight: subTextRole ? 28 : 34
    readonly property int subTextSpace: subTextRole ? 14 : 0
    readonly property int pictureHeight: Math.round(view.cellWidth * 0.72)
    /// One value for all tiles: a picture is read anew whenever the size asked for changes.
    readonly property size pictureSize: Qt.size(Math.max(1, view.cellWidth - 18), Math.max(1, pictureHeight - 10))
    property int minimumTileWidth: hasPictures ? 116 : 150

    GridView {
        id: view

        readonly property int usedWidth: width - rightMargin
        /// Rather two narrow pictures than one that fills the window's height.
        readonly property int fewestColumns: grid.hasPictures && usedWidth >= 190 ? 2 : 1
        readonly property int columns: Math.max(fewestColumns,
            Math.min(grid.columnCount, Math.floor(usedWidth / grid.minimumTileWidth)))

        x: zqStyle.panelMargin - 3
        y: x
        rightMargin: 8 // for the scroll bar
        cellWidth: Math.floor(usedWidth / columns)
        cellHeight: grid.hasPictures ? grid.pictureHeight + grid.textHeight + 2 + grid.subTextSpace : 48
        clip: true
        boundsBehavior: Flickable.StopAtBounds
        cacheBuffer: 200
        currentIndex: -1
        onColumnsChanged: Qt.callLater(grid.showAnew)
        onHeightChanged: Qt.callLater(grid.followHeight)

        ScrollBar.vertical: ScrollBar { }

        // A notch is a row, however fast they follow, and then the view stands: left to itself, it would fly on.
        WheelHandler {
            onWheel: {
                const rows = event.angleDelta.y / 120
                const way = event.pixelDelta.y !== 0 ? event.pixelDelta.y : rows * view.cellHeight
                const from = scrolling.running ? scrolling.to : view.contentY
                const end = view.originY + Math.max(0, view.contentHeight - view.height)
                scrolling.to = Math.max(view.originY, Math.min(from - way, end))
                scrolling.restart()
            }
        }

        NumberAnimation {
            id: scrolling

            target: view
            property: "contentY"
            duration: 80
        }

        // A view builds all that it shows at once, which would hold the window at every change of group.
        delegate: Loader {
            width: view.cellWidth
            height: view.cellHeight
            asynchronous: true
            sourceComponent: ZqGridTile { wrapper: grid }
            // A group that is left at once takes away tiles that are still being built.
            Component.onDestruction: active = false
        }
    }

    ZqShownSize {
        target: view
        size: Qt.size(grid.width - 2 * view.x, grid.height - 2 * view.y)
    }

    // The current tile comes into sight, also when autoplay or a key chose it.
    onCurrentIndexChanged: Qt.callLater(showCurrent)
    onVisibleChanged: if (visible) Qt.callLater(showCurrent)

    /// Where the old place in the list says nothing any more: from its start, if that has the current tile in sight.
    function showAnew() {
        view.positionViewAtBeginning()
        placedAt = view.contentY
        showCurrent()
    }

    /// Where this grid put the list last. Anywhere else the user has scrolled it to.
    property real placedAt: 0

    function followHeight() { if (view.contentY === placedAt) showAnew() }

    function showCurrent() {
        if (!visible || currentIndex < 0 || currentIndex >= view.count || view.moving)
            return
        view.forceLayout() // it may just have appeared
        view.positionViewAtIndex(currentIndex, GridView.Contain)
        // Until its first jump after a change of size, the view counts from where the old rows were.
        view.forceLayout()
        view.positionViewAtIndex(currentIndex, GridView.Contain)
        placedAt = view.contentY
    }

    ZqStateText {
        anchors.centerIn: parent
        width: Math.min(360, parent.width - 2 * zqStyle.contentMargin)
        visible: view.count === 0
        text: grid.emptyText
    }
}
