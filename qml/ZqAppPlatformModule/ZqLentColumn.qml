import QtQuick 2.15
import ZqBaseModule 1.0

/// A place on the control panel for what pages lend it. Lent items arrive in the reverse order of their declaration;
/// here they stand in the right one.
Item {
    id: column

    implicitHeight: 0
    height: implicitHeight
    onWidthChanged: arrange()
    onChildrenChanged: {
        for (; watchedCount < children.length; ++watchedCount) {
            children[watchedCount].heightChanged.connect(scheduleArrange)
            children[watchedCount].visibleChanged.connect(scheduleArrange)
        }
        scheduleArrange()
    }

    property int watchedCount: 0

    // Items also change while the window is taken down and has no functions any more.
    function scheduleArrange() { if (arrange) Qt.callLater(arrange) }

    function arrange() {
        let bottom = 0
        for (let i = children.length - 1; i >= 0; --i) {
            const item = children[i]
            if (!item.visible)
                continue
            item.width = width
            item.y = bottom > 0 ? bottom + zqStyle.spacing : 0
            bottom = item.y + item.height
        }
        implicitHeight = bottom
    }
}
