import QtQuick 2.15
import ZqBaseModule 1.0

/// The canvas, or the styles of a layer.
ZqStackLayout {
    id: stack

    component PageShortcut: Shortcut {
        enabled: stack.visible && !disableKeyInput
    }

    PageShortcut {
        sequence: StandardKey.Save
        onActivated: appObject.canvas.save()
    }

    PageShortcut {
        sequence: "Ctrl+Z"
        onActivated: canvasPage.undo()
    }

    PageShortcut {
        sequences: ["Ctrl+Y", "Ctrl+Shift+Z"]
        onActivated: appObject.canvas.redo()
    }

    // Undo has taken the layer whose styles are on show.
    Connections {
        target: appObject.canvas

        function onLayerSelectChanged(layer) {
            if (layer < 0)
                stack.activatePage("drawLayout")
        }
    }

    ZqDrawCanvasPage {
        id: canvasPage

        objectName: "drawLayout"
        onLayerRequested: stack.activatePage("assignLayoutLayout")
    }

    ZqDrawLayoutPage {
        objectName: "assignLayoutLayout"
        onClosed: stack.activatePage("drawLayout")
    }
}
