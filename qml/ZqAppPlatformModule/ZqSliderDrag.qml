import QtQuick 2.15
import ZqBaseModule 1.0

/// Carries a slider between the pages and the control panel.
Item {
    id: drag

    property var slider: null

    function isOnPanel(point) { return controlPanel.contains(controlPanel.mapFromItem(null, point.x, point.y)) }

    function start(source) {
        mainWindow.isDragFromLeftPanel = isOnPanel(source.mapToItem(null, 0, 0))
        // The panel's own sliders stay where they are.
        slider = source.original || (mainWindow.isDragFromLeftPanel ? null : source)
        mainWindow.isActiveSliderDrag = true
        label.visible = false
    }

    function move(point) {
        label.x = point.x + 12
        label.y = point.y + 12
        label.visible = !!slider
    }

    function drop(point) {
        if (isOnPanel(point) && !mainWindow.isDragFromLeftPanel)
            controlPanel.addSlider(slider)
        else if (!isOnPanel(point) && mainWindow.isDragFromLeftPanel && slider)
            controlPanel.removeSlider(slider)
        cancel()
    }

    function cancel() {
        slider = null
        label.visible = false
        mainWindow.isActiveSliderDrag = false
    }

    Rectangle {
        id: label

        width: text.implicitWidth + 24
        height: zqStyle.buttonHeight
        visible: false
        radius: zqStyle.radius
        color: zqStyle.accentColor

        ZqText {
            id: text

            anchors.centerIn: parent
            text: drag.slider ? drag.slider.fullTitle : ""
            color: zqStyle.accentTextColor
        }
    }
}
