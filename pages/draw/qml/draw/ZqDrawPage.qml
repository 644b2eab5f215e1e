import QtQuick 2.15
import ZqBaseModule 1.0

/// The canvas, or the styles of a layer.
ZqStackLayout {
    id: stack

    Shortcut {
        sequence: StandardKey.Save
        enabled: stack.visible && !disableKeyInput
        onActivated: appObject.canvas.save()
    }

    ZqDrawCanvasPage {
        objectName: "drawLayout"
        onLayerRequested: stack.activatePage("assignLayoutLayout")
    }

    ZqDrawLayoutPage {
        objectName: "assignLayoutLayout"
        onClosed: stack.activatePage("drawLayout")
    }
}
