import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Where the sound comes from, how loud it is and how fast.
ColumnLayout {
    id: layout

    readonly property bool isMusicAware: appCore.fxManager.currentGroup.isMusicAwareFilter
        || (!!currentVisualizer && currentVisualizer.isMusicAware === true)

    readonly property bool isInputHeard: soundInputManager.isActive && !isMusicFileHeard
    readonly property bool hasSound: !isInputHeard || inputBox.count > 0

    visible: (soundInputManager.isActive || audioDecoder.isActive) && soundInputManager.showInput
    spacing: zqStyle.spacing
    Layout.fillWidth: true

    ZqLabeledCombobox {
        id: inputBox

        visible: layout.isInputHeard
        title: qsTr("Audio")
        model: soundInputManager.soundInputModel
        textRole: "display"
        subTextRole: "typeRole"
        toolTip: currentText
        emptyText: qsTr("No audio input")
        currentIndex: soundInputManager.currentSoundInputIndex
        onActivated: soundInputManager.doSetCurrentSoundInput(index)
    }

    // Stands in for the box above while the program hears its own music.
    ZqLabeledCombobox {
        visible: !layout.isInputHeard
        enabled: false
        title: qsTr("Audio")
        model: [Qt.application.name]
    }

    RowLayout {
        spacing: 8

        ZqSetupText {
            Layout.fillWidth: true
            text: layout.hasSound ? qsTr("Sound") : qsTr("Plug one in")
            wrapMode: Text.Wrap
            color: layout.hasSound ? zqStyle.secondaryTextColor : zqStyle.hintColor
        }

        ZqLevelBar {
            visible: layout.hasSound
            Layout.preferredWidth: layout.width * 0.6
            isLit: layout.isMusicAware
        }
    }

    ZqSlider {
        Layout.fillWidth: true
        title: qsTr("Volume")
        toolTip: Math.round(value) + "%"
        uniqueId: "global_volume"
        hasHotkeys: false
        bindedTarget: setup
        bindedProperty: "volumeCorrection"
    }

    RowLayout {
        spacing: 8

        ZqSetupText {
            Layout.fillWidth: true
            text: qsTr("BPM")
        }

        ZqButton {
            uniqueId: "global_bpm"
            text: setup.bpm.bpm.toFixed(2)
            toolTip: qsTr("Tempo")
            hotkeyTitle: toolTip
            onClicked: mainWindow.bpmRequested()
        }
    }
}
