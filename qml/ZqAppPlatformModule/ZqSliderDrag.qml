import QtQuick 2.15
import ZqBaseModule 1.0

/// Carries a slider between the pages and the control panel.
Item {
    id: drag

    property var slider: null

    function start(source) {
        slider = source.original || source
        mainWindow.isDragFromLeftPanel = !!source.original
        mainWindow.isActiveSliderDrag = true
        label.visible = false
    }

    function move(point) {
        label.x = point.x + 12
        label.y = point.y + 12
        label.visible = true
    }

    function drop(point) {
        const isOnPanel = controlPanel.contains(controlPanel.mapFromItem(null, point.x, point.y))
        if (isOnPanel && !mainWindow.isDragFromLeftPanel)
            controlPanel.addSlider(slider)
        else if (!isOnPanel && mainWindow.isDragFromLeftPanel)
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
            text: drag.slider ? drag.slider.title : ""
            color: zqStyle.accentTextColor
        }
    }
}
