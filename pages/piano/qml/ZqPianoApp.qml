import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Keys to play, what plays them, and the sound that they have. The laser shows the notes.
ZqApp {
    id: page

    readonly property bool isLetterKeys: appObject.currentSoundInputIndex === 0

    content: ZqPage {
        anchors.fill: parent
        maximumContentWidth: 760

        scrollableContent: ColumnLayout {
            Layout.fillWidth: true
            spacing: 2 * zqStyle.contentMargin

            RowLayout {
                Layout.fillWidth: true
                spacing: zqStyle.contentMargin

                ZqLabeledCombobox {
                    id: sourceBox

                    title: qsTr("Midi Input")
                    model: appObject.soundInputModel
                    textRole: "display"
                    subTextRole: "typeRole"
                    currentIndex: appObject.currentSoundInputIndex
                    onActivated: appObject.currentSoundInputIndex = index
                }

                ZqLabeledCombobox {
                    title: qsTr("Instrument")
                    model: appObject.player.instruments
                    currentIndex: appObject.player.instrument
                    onActivated: appObject.player.instrument = index
                }
            }

            ZqPianoItem {
                Layout.fillWidth: true
                Layout.preferredHeight: Math.min(280, 0.45 * width)
                player: appObject
            }

            ZqStateText {
                Layout.fillWidth: true
                text: page.isLetterKeys
                    ? qsTr("Play with the letter keys, from Q to M. Shift plays the black keys.")
                    : qsTr("Play on %1: the laser shows its notes.").arg(sourceBox.currentText)
            }
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: appObject.modes
            currentIndex: appObject.currentVisualizer
            onActivated: appObject.currentVisualizer = index
        }
    }
}
