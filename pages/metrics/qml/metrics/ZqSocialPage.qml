import QtQuick 2.15
import QtQuick.Layouts 1.15
import Corvane 1.0
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// The user's counters on social networks; a double click on one leads to its login.
ZqBarPanel {
    id: page

    readonly property var social: appObject.social.social
    readonly property var service: social.currentService
    readonly property bool isReddit: social.currentIndex === ZqMetricsSearchType.Reddit
    readonly property bool isListShown: stack.currentIndex === 0

    content: ZqStackLayout {
        id: stack

        anchors.fill: parent

        ZqGridViewWrapper {
            objectName: "socialApp_serviceList"
            model: page.social.items
            columnCount: mainWindow.gridLeftColumns
            toolTips: page.social.items.map((name, row) => row === ZqMetricsSearchType.Reddit
                ? qsTr("Double click: subreddit") : page.social.hasLogin(row) ? qsTr("Double click: login") : "")
            currentIndex: page.social.currentIndex
            onItemClicked: page.social.currentIndex = index
            onItemDoubleClicked: {
                page.social.currentIndex = index // the first click may have hit its neighbour
                if (toolTips[index])
                    stack.activatePage("socialApp_servicePage")
            }
        }

        ZqPage {
            objectName: "socialApp_servicePage"

            scrollableContent: [
                ZqTextField {
                    id: subreddit

                    Layout.fillWidth: true
                    visible: page.isReddit
                    placeholderText: qsTr("Subreddit")
                    text: page.social.reddit.subreddit
                    onTextEdited: autoPlayCtrl.global.waitForTyping()
                    onAccepted: if (searchButton.enabled) searchButton.press()
                },

                ZqButton {
                    id: searchButton

                    visible: page.isReddit
                    uniqueId: "socialPage_search"
                    text: qsTr("OK")
                    highlighted: true
                    enabled: subreddit.text.trim() !== ""
                    onClicked: page.social.reddit.chooseSubreddit(subreddit.text)
                },

                ZqButton {
                    Layout.alignment: Qt.AlignHCenter
                    visible: page.service.hasLogin
                    uniqueId: "socialApp_login"
                    text: page.service.isAuthorized ? qsTr("Logout") : qsTr("Login")
                    highlighted: !page.service.isAuthorized
                    enabled: !page.service.isAuthorizing
                    onClicked: page.service.isAuthorized ? page.service.logout() : page.service.login()
                },

                ZqStateText {
                    Layout.fillWidth: true
                    Layout.topMargin: zqStyle.contentMargin
                    text: page.service.isAuthorizing ? qsTr("Answer in your browser...") : page.social.errorText
                }
            ]
        }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqNewButton {
            visible: !page.isListShown
            uniqueId: "global_back"
            source: "qrc:/image/back.svg"
            text: page.width < 280 ? "" : qsTr("Back")
            toolTip: qsTr("Back to service list")
            onClicked: stack.activatePage("socialApp_serviceList")
        }
    }

    ZqVisManagerControlPanel {
        visible: page.visible && page.isListShown
        visManager: appObject.social
    }

    ZqFxToggleButton {
        parent: page.bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }

    ZqFontPanel {
        fontCtrl: appObject.social.fontCtrl
        fontStyleOnly: true
        isVisible: appObject.social.isActive
        idPrefix: "socialApp_"
    }
}
