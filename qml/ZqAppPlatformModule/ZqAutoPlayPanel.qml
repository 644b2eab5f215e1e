import QtQuick 2.15
import QtQuick.Controls 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// The list of pages: a click opens one, a tick lets autoplay visit it.
Item {
    id: panel

    readonly property var autoApp: appCore.autoApp

    function openPage(row) {
        if (!appsStackLayout.activatePage(autoApp.getId(row)))
            return
        autoApp.setCurrentIndex(row)
        // Space and the arrow keys are the page's now.
        if (mainWindow.keys.isByTab)
            appsStackLayout.forceActiveFocus()
    }

    Rectangle {
        anchors.fill: parent
        color: zqStyle.panelColor
    }

    RowLayout {
        id: header

        width: parent.width
        height: zqStyle.panelHeight + 8
        spacing: 0

        ZqTitleText {
            Layout.fillWidth: true
            Layout.leftMargin: 14
            text: qsTr("Pages")
            font.pixelSize: zqStyle.textSize + 1
        }

        ZqSetupText {
            text: qsTr("Autoplay")
            font.pixelSize: zqStyle.smallTextSize
        }

        CheckBox {
            function allEnabledState() {
                return panel.autoApp.isAllEnabled ? Qt.Checked
                    : panel.autoApp.hasEnabledItems ? Qt.PartiallyChecked : Qt.Unchecked
            }

            Layout.preferredWidth: 36
            leftPadding: 4
            enabled: rows.count > 0
            checkState: allEnabledState()
            ToolTip.text: (panel.autoApp.isAllEnabled ? qsTr("Let autoplay visit no page")
                : qsTr("Let autoplay visit all pages"))
                + (autoPlayCtrl.playMode.isPlaying ? "" : "\n" + qsTr("The shuffle button below the preview starts it"))
            ToolTip.visible: hovered
            onToggled: {
                panel.autoApp.setEnabledAll(!panel.autoApp.isAllEnabled)
                checkState = Qt.binding(allEnabledState)
            }
        }
    }

    Flickable {
        id: list

        readonly property int currentIndex: panel.autoApp.currentIndex
        readonly property int rowHeight: Math.max(32, Math.min(40, Math.floor(height / Math.max(1, rows.count))))

        function showCurrent() {
            const row = rows.itemAt(currentIndex)
            if (row)
                mainWindow.showWhole(row)
        }
        /// The first pages are not hidden behind the one on show.
        function showFromStart() {
            column.forceLayout()
            contentY = 0
            showCurrent()
        }

        anchors.top: header.bottom
        anchors.bottom: footer.top
        width: parent.width
        contentHeight: column.height
        clip: true
        boundsBehavior: Flickable.StopAtBounds
        onCurrentIndexChanged: showCurrent()
        onHeightChanged: Qt.callLater(showFromStart)

        // Beside the rows, not on their ends.
        ScrollBar.vertical: ScrollBar {
            leftPadding: 5
            rightPadding: 1
        }

        // Tab goes from row to row: a list view would build them, and lead through them, in any order.
        Column {
            id: column

            width: list.width

            Repeater {
                id: rows

                model: panel.autoApp.model

                ZqAutoPlayRow {
                    width: column.width
                    height: list.rowHeight
                    isCurrent: index === list.currentIndex && !center.isSettingsShown
                    onClicked: panel.openPage(index)
                    onHotkeyWanted: mainWindow.hotkeyRequested(
                        model.idRole, mainWindow.hotkeyTypes.page, model.nameRole)
                    onTicked: panel.autoApp.setEnabled(model.idRole, isTicked)
                }
            }
        }
    }

    Item {
        id: footer

        anchors.bottom: parent.bottom
        width: parent.width
        height: zqStyle.panelHeight

        ZqButtonSeparator {
            width: parent.width
            horizontal: true
            visible: !list.atYEnd
        }

        ZqNewButton {
            anchors.fill: parent
            anchors.margins: zqStyle.bottomBarMargin
            anchors.leftMargin: 6
            anchors.rightMargin: 6
            spacing: 10
            horizontalPadding: 8
            alignment: Qt.AlignLeft | Qt.AlignVCenter
            uniqueId: "global_settings"
            source: "qrc:/image/gear.svg"
            text: qsTr("Settings")
            isOn: center.isSettingsShown
            onClicked: center.toggleSettings()
        }
    }
}
