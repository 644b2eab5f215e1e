import QtQuick 2.15

/// A slider with its title and value above it. A click on the title opens its link, a right click anywhere its hotkeys,
/// and a drag with Shift puts the slider on the control panel or takes it away.
ZqBaseSlider {
    id: slider

    readonly property bool hasLabel: !!title || !!toolTip
    property bool isColorSlider: false
    property bool hasHotkeys: true

    implicitWidth: 170
    implicitHeight: hasLabel ? 42 : 24
    topPadding: hasLabel ? 18 : 0

    ZqSetupText {
        id: titleText

        width: parent.width - valueText.width - 8
        height: 20
        visible: !!slider.title
        text: slider.title
        color: titleArea.containsMouse && titleArea.enabled ? zqStyle.textColor
            : slider.sliderObject && slider.sliderObject.isMapped ? zqStyle.accentColor
            : slider.enabled ? zqStyle.secondaryTextColor : zqStyle.disabledTextColor

        MouseArea {
            id: titleArea

            anchors.fill: parent
            enabled: !!slider.sliderObject
            hoverEnabled: true
            onClicked: {
                if (slider.sliderObject.qmlObject.hasMapping)
                    mainWindow.sliderLinkRequested(slider.sliderObject)
                else
                    slider.openHotkeys()
            }
        }
    }

    function openHotkeys() {
        if (hasHotkeys && sliderObject)
            mainWindow.sliderValueRequested(sliderObject)
    }

    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.RightButton
        onClicked: slider.openHotkeys()
    }

    ZqText {
        id: valueText

        anchors.right: parent.right
        height: 20
        text: slider.toolTip
        color: slider.enabled ? zqStyle.textColor : zqStyle.disabledTextColor
    }

    ZqSliderGrip {
        visible: !!slider.uniqueId
        held: slider
    }
}
