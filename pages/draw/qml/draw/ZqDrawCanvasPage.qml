import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// The laser field to draw on: what the beam does is seen under the pointer at once.
Item {
    id: page

    readonly property var canvas: appObject.canvas
    readonly property bool isPathOpen: canvas.lineCount > 0 || canvas.bezierCurveCount > 0

    signal layerRequested

    function undo() {
        pointer.isTakenBack = pointer.pressed
        canvas.undo()
    }

    ColumnLayout {
        anchors.fill: parent
        anchors.margins: zqStyle.spacing
        spacing: zqStyle.spacing

        ZqDrawColorRow {
            Layout.fillWidth: true
            Layout.maximumWidth: 560
            Layout.alignment: Qt.AlignHCenter
        }

        Item {
            id: area

            Layout.fillWidth: true
            Layout.fillHeight: true

            ZqSimulatorItem {
                id: field

                // A square, or pointer and beam would part.
                width: Math.floor(Math.min(area.width, area.height))
                height: width
                anchors.centerIn: parent
                running: !mainWindow.isSimulatorFullscreen
                backgroundColor: zqStyle.previewColor
                gridColor: zqStyle.lineColor

                ZqStateText {
                    anchors.centerIn: parent
                    width: 0.8 * parent.width
                    visible: page.canvas.itemCount === 0 && !page.canvas.isDrawing
                    text: qsTr("Draw here with the mouse, or with the arrow keys and the space bar.")
                }

                MouseArea {
                    id: pointer

                    /// What undo takes from under the hand is begun anew by the next press, not by the next movement.
                    property bool isTakenBack: false

                    anchors.fill: parent
                    hoverEnabled: true
                    cursorShape: page.canvas.tool === ZqDrawTool.Text ? Qt.IBeamCursor : Qt.CrossCursor

                    function move(mouse, isPressed) {
                        page.canvas.handleMousePositionChange(mouse.x / width, mouse.y / height, isPressed)
                    }

                    onPressed: {
                        isTakenBack = false
                        move(mouse, true)
                    }
                    onPositionChanged: move(mouse, pressed && !isTakenBack)
                    onReleased: move(mouse, false)
                    onCanceled: page.canvas.pressed = false
                    onEntered: move({ x: mouseX, y: mouseY }, pressed && !isTakenBack)
                    onExited: page.canvas.handleMouseExited()
                }
            }

            Rectangle {
                anchors.fill: field
                color: "transparent"
                border.width: 1
                border.color: zqStyle.outlineColor
            }
        }
    }

    ZqDrawTextPopup { id: textPopup }

    Connections {
        target: page.canvas

        function onRequestTextAdd() { textPopup.open() }
    }

    component PageShortcut: Shortcut {
        enabled: page.visible && !disableKeyInput
    }

    PageShortcut {
        sequence: "Ctrl+Z"
        onActivated: page.undo()
    }

    PageShortcut {
        sequences: ["Ctrl+Y", "Ctrl+Shift+Z"]
        onActivated: page.canvas.redo()
    }

    ZqVisibilityDelegate {
        parent: bottomBar.rightPanelLayout
        isVisible: page.visible && !page.isPathOpen

        ZqNewButton {
            uniqueId: "draw_previousLayer"
            isRepeatable: true
            source: "qrc:/image/previous.svg"
            toolTip: qsTr("Previous Layer")
            enabled: page.canvas.itemCount > 0
            onClicked: page.canvas.prevItem()
        }

        ZqNewButton {
            uniqueId: "draw_assignLayer"
            source: "qrc:/image/layers.svg"
            toolTip: qsTr("Assign Layer")
            enabled: page.canvas.layerSelect >= 0
            onClicked: page.layerRequested()
        }

        ZqNewButton {
            uniqueId: "draw_nextLayer"
            isRepeatable: true
            source: "qrc:/image/next.svg"
            toolTip: qsTr("Next Layer")
            enabled: page.canvas.itemCount > 0
            onClicked: page.canvas.nextItem()
        }

        ZqButtonSeparator { }

        ZqNewButton {
            uniqueId: "draw_undo"
            isRepeatable: true
            source: "qrc:/image/undo.svg"
            toolTip: qsTr("Undo") + "  [Ctrl+Z]"
            enabled: page.canvas.canUndo
            onClicked: page.undo()
        }

        ZqNewButton {
            uniqueId: "draw_reset"
            source: "qrc:/image/trash.svg"
            toolTip: qsTr("Reset")
            enabled: page.canvas.canUndo || page.canvas.canRedo
            onClicked: page.canvas.askToClear()
        }

        ZqNewButton {
            uniqueId: "draw_save"
            source: "qrc:/image/save.svg"
            toolTip: qsTr("Save") + "  [Ctrl+S]"
            enabled: page.canvas.canUndo || page.canvas.pressed
            onClicked: page.canvas.save()
        }
    }

    ZqVisibilityDelegate {
        parent: bottomBar.rightPanelLayout
        isVisible: page.visible && page.isPathOpen

        ZqButton {
            uniqueId: "draw_finishLine"
            isSingle: true
            text: qsTr("Finish Line Editing")
            highlighted: true
            onClicked: page.canvas.finishLineEditing()
        }

        ZqButton {
            uniqueId: "draw_closePath"
            isSingle: true
            text: qsTr("Close Path")
            onClicked: page.canvas.closeLinePath()
        }
    }
}
