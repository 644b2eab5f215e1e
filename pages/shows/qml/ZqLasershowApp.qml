import QtQuick 2.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Whole shows with music of their own: none begins before it is asked to.
ZqApp {
    id: page

    readonly property var manager: appObject.visGroup.manager

    content: [
        ZqVisGroupPage {
            anchors { left: parent.left; right: parent.right; top: parent.top; bottom: credits.top }
            visGroup: appObject.visGroup
            emptyText: qsTr("No shows here.\nInstall Ravelin again to get them back.")
        },
        ZqText {
            id: credits
            anchors { left: parent.left; right: parent.right; bottom: parent.bottom; margins: zqStyle.bottomBarMargin }
            horizontalAlignment: Text.AlignHCenter
            text: (page.manager.isActive ? "" : qsTr("Choose a show, then press Play.") + "\n") + appObject.creditsString
            color: zqStyle.secondaryTextColor
        }
    ]

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqNewButton {
            id: playButton

            /// Shows who never played one where to begin.
            readonly property bool isInviting: enabled && !isOn && appObject.isFirstTime

            uniqueId: "lasershow_play"
            enabled: page.manager.model.length > 0
            isOn: page.manager.isActive
            icon.color: isInviting ? zqStyle.laserTextColor : !enabled || isOn ? foreground
                : hovered ? zqStyle.textColor : zqStyle.secondaryTextColor
            source: isOn ? "qrc:/image/music/stop.svg" : "qrc:/image/music/play.svg"
            toolTip: isOn ? qsTr("Pause") : qsTr("Play")
            onClicked: page.manager.setActive(!page.manager.isActive)

            background: Rectangle {
                radius: zqStyle.radius
                color: !playButton.isInviting ? zqStyle.surface(playButton)
                    : playButton.down ? zqStyle.laserPressedColor : zqStyle.laserColor
            }
        }
    }
}
