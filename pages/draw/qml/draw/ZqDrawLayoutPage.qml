import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// How a layer follows the music.
ZqPage {
    id: page

    readonly property var canvas: appObject.canvas

    signal closed

    scrollableContent: ColumnLayout {
        Layout.fillWidth: true
        spacing: zqStyle.contentMargin

        ZqTitleText { text: qsTr("Layer %1 of %2").arg(page.canvas.layerSelect + 1).arg(page.canvas.itemCount) }

        ZqLabeledCombobox {
            title: qsTr("Line Drawing Style")
            model: page.canvas.drawingStyleList
            currentIndex: page.canvas.drawingStyle
            onActivated: page.canvas.setDrawingStyle(index)
        }

        ZqLabeledCombobox {
            title: qsTr("Flashing Style")
            model: page.canvas.flashingStyleList
            currentIndex: page.canvas.flashingStyle
            onActivated: page.canvas.setFlashingStyle(index)
        }

        ZqLabeledCombobox {
            title: qsTr("Color Style")
            model: page.canvas.colorStyleList
            currentIndex: page.canvas.colorStyle
            onActivated: page.canvas.setColorStyle(index)
        }

        ZqLabeledCombobox {
            title: qsTr("Priority")
            model: page.canvas.priorityList
            currentIndex: page.canvas.priority
            onActivated: page.canvas.setPriority(index)
        }

        RowLayout {
            spacing: zqStyle.spacing

            ZqButton {
                text: qsTr("Randomize Layer")
                uniqueId: "draw_randomizeLayer"
                isRepeatable: true
                onClicked: page.canvas.randomizeCurrentLayer()
            }

            ZqButton {
                text: qsTr("Randomize All")
                uniqueId: "draw_randomizeAll"
                isRepeatable: true
                onClicked: page.canvas.randomizeAllLayers()
            }

            Item { Layout.fillWidth: true }

            ZqButton {
                text: qsTr("Back")
                highlighted: true
                onClicked: page.closed()
            }
        }
    }
}
