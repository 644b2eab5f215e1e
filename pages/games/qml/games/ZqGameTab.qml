import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqBaseModule 1.0

/// What a game is played with: its keys and buttons, its levels, start and reset.
ZqPage {
    id: tab

    property var game
    /// The game plays itself.
    property bool isDemo: false

    readonly property var buttons: game ? game.gamepadCtrl.buttonDescriptions : []
    readonly property bool isPlaying: !isDemo && !!game && game.state === ZqGameState.Playing
        && game.playingState === ZqGameState.InGame

    onIsPlayingChanged: if (isPlaying) mainWindow.keys.giveBack()

    /// For whoever turns to another page: the match waits, and one that is over makes room.
    function leave() {
        if (isPlaying)
            game.pause()
        else if (!isDemo && game.state === ZqGameState.Playing)
            game.reset()
    }

    /// Pairs: a name, and what it does.
    component KeyTable: Rectangle {
        property var keys: []

        Layout.fillWidth: true
        implicitHeight: keyGrid.implicitHeight + 2 * zqStyle.spacing
        radius: 5
        color: zqStyle.hotkeyBackgroundColor

        GridLayout {
            id: keyGrid

            anchors.fill: parent
            anchors.margins: zqStyle.spacing
            flow: GridLayout.TopToBottom
            rows: Math.max(1, Math.min(12, keyRepeater.count))
            rowSpacing: 5
            columnSpacing: 30

            Repeater {
                id: keyRepeater

                model: keys.length / 2

                ZqKeyValueLayout {
                    key: keys[2 * index] || ""
                    value: keys[2 * index + 1] || ""
                }
            }
        }
    }

    title: game ? game.title : ""
    spacing: 25
    maximumContentWidth: 340

    scrollableContent: [
        ZqTitleText { text: tab.title },
        KeyTable { keys: tab.game ? tab.game.keyDescriptions : [] },
        ColumnLayout {
            visible: appObject.gameManager.hasGamepad && tab.buttons.length > 0
            spacing: zqStyle.spacing

            ZqSetupText { text: qsTr("Gamepad") }
            KeyTable { keys: tab.buttons }
        },
        ZqLabeledCombobox {
            id: levels

            visible: !!tab.game && tab.game.levelList.length > 0
            enabled: !tab.isDemo
            title: tab.game ? tab.game.levelListName : ""
            model: tab.game ? tab.game.levelList : []
            currentIndex: tab.game ? tab.game.levelIndex : 0
            onActivated: tab.game.levelIndex = index
        },
        ZqButtonSeparator { horizontal: true },
        RowLayout {
            spacing: zqStyle.spacing

            ZqButton {
                Layout.fillWidth: true
                Layout.preferredHeight: zqStyle.bigButtonHeight
                uniqueId: "gameTab_togglePlay"
                enabled: !!tab.game && !tab.isDemo
                highlighted: !tab.isPlaying
                text: tab.isPlaying ? qsTr("Pause Game")
                    : !tab.isDemo && !!tab.game && tab.game.state === ZqGameState.Paused ? qsTr("Resume Game") : qsTr("Start Game")
                onClicked: tab.game.toggle()
            }

            ZqButton {
                Layout.preferredHeight: zqStyle.bigButtonHeight
                uniqueId: "gameTab_reset"
                text: qsTr("Reset")
                filled: false
                enabled: !!tab.game && !tab.isDemo && tab.game.state !== ZqGameState.Ready
                onClicked: tab.game.reset()
            }
        },
        ZqStateText {
            Layout.fillWidth: true
            visible: tab.isDemo
            text: qsTr("The games play themselves while autoplay runs.\nStop it to play.")
        },
        ZqTextSwitch {
            visible: !tab.isDemo && !!tab.game && tab.game.id !== "laserbeatsGame" // its music is the game
            text: qsTr("Enable Sound")
            bindedTarget: appObject
            bindedProperty: "soundEnabled"
        }
    ]
}
