import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "games"

/// The games as tiles, and a tab to play the chosen one.
ZqApp {
    id: page

    readonly property var manager: appObject.gameManager
    /// The games play themselves.
    readonly property bool isDemo: appObject.mode === 1

    content: ZqStackLayout {
        id: stack

        anchors.fill: parent

        Item {
            id: list

            objectName: "gamesApp_gameList"

            ZqGridViewWrapper {
                anchors.fill: parent
                anchors.bottomMargin: hint.height
                model: page.manager.games
                columnCount: mainWindow.gridLeftColumns
                currentIndex: page.manager.currentGameIndex
                isActive: page.manager.isActive
                textRole: "nameRole"
                iconRole: "iconRole"
                onItemClicked: page.manager.currentGameIndex = index
                onItemDoubleClicked: {
                    page.manager.currentGameIndex = index
                    stack.activatePage("gamesApp_gameTab")
                }
            }

            ZqStateText {
                id: hint

                anchors.bottom: parent.bottom
                width: parent.width
                padding: zqStyle.spacing
                color: page.isDemo ? zqStyle.accentColor : zqStyle.hintColor
                text: page.isDemo ? qsTr("Demo: %1").arg(appObject.contentTitle)
                    : qsTr("Double-click a game to play it.")
            }

            ZqVisManagerControlPanel {
                visible: list.visible
                visManager: appObject
            }
        }

        ZqGameTab {
            id: tab

            objectName: "gamesApp_gameTab"
            isDemo: page.isDemo
            game: isDemo ? appObject.demoPlayer.currentGame : page.manager.games.get(page.manager.currentGameIndex)
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: tab.visible

        ZqNewButton {
            uniqueId: "global_back"
            source: "qrc:/image/back.svg"
            text: qsTr("Back")
            toolTip: qsTr("Back to game list")
            onClicked: {
                tab.leave()
                stack.activatePage("gamesApp_gameList")
            }
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.rightPanelLayout
        isVisible: page.visible

        ZqNewButton {
            readonly property string sound: page.isDemo ? "isAutoSoundEnabled" : "soundEnabled"

            uniqueId: "gamesApp_soundEnabled"
            source: "qrc:/image/sound.svg"
            toolTip: qsTr("Sound")
            checkable: true
            checked: appObject[sound]
            onToggled: appObject[sound] = checked
        }
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }

    ZqVisPlaylistCounter {
        counter: "matchCount"
        isVisible: tab.isPlaying
    }
}
