import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0
import "cast"

/// Shows the desktop or a camera on the laser. The preview shows what is seen, the window's own one what the laser
/// makes of it.
ZqApp {
    id: page

    readonly property bool isPreviewOn: appObject.currentService === 0 ? !appObject.isDesktopCastFullScreen
        : appObject.isWebcamPreviewEnabled

    content: ZqPage {
        id: area

        readonly property bool isWide: width > 440

        anchors.fill: parent
        maximumContentWidth: 760

        scrollableContent: GridLayout {
            Layout.fillWidth: true
            columns: area.isWide ? 2 : 1
            columnSpacing: 2 * zqStyle.contentMargin
            rowSpacing: zqStyle.contentMargin

            Rectangle {
                // It leaves the controls room, beside or below it.
                readonly property int side: Math.max(160, Math.min(300, 0.4 * (area.isWide ? area.width : area.height)))

                Layout.alignment: Qt.AlignTop | Qt.AlignHCenter
                Layout.preferredWidth: side
                Layout.preferredHeight: side
                color: "black"

                Image {
                    id: preview

                    property int frame: 0

                    anchors.fill: parent
                    fillMode: Image.PreserveAspectFit
                    cache: false
                    source: "image://vision/image" + frame
                }

                ZqStateText {
                    anchors.centerIn: parent
                    // A tiny black picture stands for none.
                    visible: preview.implicitWidth <= 10 && !appObject.errorText
                    text: page.isPreviewOn ? qsTr("Loading...") : qsTr("Preview off")
                }

                ZqText {
                    anchors.centerIn: parent
                    width: parent.width - 2 * zqStyle.spacing
                    text: appObject.errorText
                        + (appObject.errorText && appObject.currentService === 1 && appObject.cameraCount === 0
                        ? "\n" + qsTr("Plug one in.") : "")
                    font.pixelSize: Math.round(16 * pt) // 12 points
                    color: zqStyle.errorColor
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                }

                Rectangle {
                    anchors.fill: parent
                    color: "transparent"
                    border.width: 1
                    border.color: zqStyle.outlineColor
                }
            }

            ColumnLayout {
                Layout.fillWidth: true
                Layout.alignment: Qt.AlignTop
                spacing: zqStyle.spacing

                ZqDesktopPage {
                    Layout.fillWidth: true
                    visible: appObject.currentService === 0
                }

                ZqWebcamPage {
                    Layout.fillWidth: true
                    visible: appObject.currentService === 1
                }
            }
        }
    }

    // Every picture has an address of its own, or it would not be asked for.
    Connections {
        target: appObject

        function onImageAvailable() { preview.frame++ }
    }

    ZqVisibilityDelegate {
        parent: page.bottomBar.leftPanelLayout
        isVisible: page.visible

        ZqTopCombobox {
            model: ["Desktop", "Webcam"]
            currentIndex: appObject.currentService
            onActivated: appObject.currentService = index
        }
    }
}
