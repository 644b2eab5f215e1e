import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqAppPlatformModule 1.0
import ZqBaseModule 1.0

/// Starts, pauses and resets the countdown or the stopwatch. The laser shows its time.
ZqPage {
    id: page

    readonly property var chronograph: appObject.chronograph
    readonly property var countdown: chronograph.countdown

    title: qsTr("Chronograph")
    maximumContentWidth: 420
    spacing: zqStyle.contentMargin

    scrollableContent: [
        ZqEitherOr {
            first: qsTr("Countdown")
            second: qsTr("Timer")
            isSecond: page.chronograph.isTimer
            onChosen: page.chronograph.isTimer = isSecondChosen
        },
        ZqEitherOr {
            first: qsTr("Digital")
            second: qsTr("Bezier")
            isSecond: page.chronograph.isBezier
            onChosen: page.chronograph.isBezier = isSecondChosen
        },
        ColumnLayout {
            Layout.fillWidth: true
            spacing: zqStyle.spacing
            enabled: !page.chronograph.isTimer

            ZqTextField {
                id: time

                // The first digit of a new time would end a countdown that runs: it waits for the Enter key, in a pause
                // for "Resume", too. Whatever else ends the typing may have begun with a click gone astray, and letters
                // that were meant as hotkeys.
                readonly property bool isWaiting: page.countdown.isActive || page.countdown.isPaused
                readonly property bool isNumber: /^\d{1,9}$/.test(text)
                readonly property bool isForResume: enabled && page.countdown.isPaused && isNumber

                function enter() { page.chronograph.secTextValue = text }

                Layout.fillWidth: true
                placeholderText: qsTr("Enter Time in seconds")
                text: page.chronograph.secTextValue
                font.strikeout: !page.chronograph.isSecTextOk
                onTextEdited: {
                    autoPlayCtrl.global.waitForTyping()
                    if (!isWaiting)
                        enter()
                }
                onIsWaitingChanged: if (!isWaiting) enter()
                onAccepted: {
                    if (isNumber)
                        enter()
                    focus = false
                }
                Keys.onEscapePressed: text = page.chronograph.secTextValue
                // Not the active focus: who looks something up in another window goes on typing afterwards.
                onFocusChanged: if (!focus && isWaiting && !isForResume) text = page.chronograph.secTextValue
            }

            ZqStateText {
                function twoDigits(number) { return ("0" + number).slice(-2) }

                Layout.fillWidth: true
                text: !page.chronograph.isSecTextOk ? qsTr("Only whole seconds, for instance 90")
                    : [page.countdown.hours, page.countdown.minutes, page.countdown.seconds].map(twoDigits).join(":")
            }
        },
        RowLayout {
            Layout.fillWidth: true
            spacing: zqStyle.spacing

            ZqButton {
                Layout.fillWidth: true
                Layout.preferredHeight: zqStyle.bigButtonHeight
                uniqueId: "chronographPage_toggle"
                highlighted: true
                text: page.chronograph.isRunning ? qsTr("Pause") : page.chronograph.isPaused ? qsTr("Resume")
                    : qsTr("Start")
                onClicked: {
                    autoPlayCtrl.global.stopSteps()
                    if (time.isForResume)
                        time.enter()
                    page.chronograph.toggle()
                }
            }

            ZqButton {
                Layout.fillWidth: true
                Layout.preferredHeight: zqStyle.bigButtonHeight
                uniqueId: "chronographPage_reset"
                enabled: page.chronograph.isRunning || page.chronograph.isPaused
                text: qsTr("Reset")
                onClicked: page.chronograph.reset()
            }
        }
    ]

    ZqFontPanel {
        fontCtrl: page.chronograph.fontCtrl
        fontStyleOnly: true
        hasFamilies: !page.chronograph.isBezier
        isVisible: page.chronograph.isActive
        idPrefix: "chronographPage_"
    }

    ZqFxToggleButton {
        parent: bottomBar.rightCornerPanelLayout
        isFxVisible: page.visible
    }

    ZqVisPlaylistCounter { isVisible: page.visible }

    ZqVisPlaylistCounter {
        counter: "matchCount"
        isVisible: page.chronograph.isActive && page.chronograph.isRunning
    }
}
