import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// Parts of the projection in which one projector's beam is dimmed or dark.
ZqSetupPage {
    id: page

    /// A `zqProjectorSetup`.
    property var projector

    readonly property var deadzone: projector.deadzone

    component ZoneSlider: ZqSetupSlider {
        enabled: page.deadzone.enabled
        hasMapping: false // what guards people stays where it is
        fullTitle: qsTr("Safety Zone %1").arg(title) + place
        projector: page.projector
        uniqueId: "zones" + page.projector.projectorId + "_" + bindedProperty
        bindedTarget: page.deadzone
    }

    objectName: "safetyZonesPage"
    title: qsTr("Safety Zones")
    // During the preview the other projectors are dark, and somebody may stand before them: they must not light up because
    // another page opens.
    onVisibleChanged: {
        if (visible)
            return
        if (deadzone.preview && laserController.isAnyResting())
            laserController.switchOff()
        deadzone.preview = false
    }

    scrollableContent: [
        ZqSettingsGrid {
            ZqSetupSwitch {
                text: qsTr("Attenuation Zones")
                isGuard: true
                toolTip: qsTr("Control laser brightness of a zone.")
                bindedTarget: page.deadzone
                bindedProperty: "enabled"
            }

            ZqSetupSwitch {
                text: qsTr("Preview")
                toolTip: qsTr("Draw the outlines of the zones with the laser")
                enabled: !mainWindow.isPageBusy
                bindedTarget: page.deadzone
                bindedProperty: "preview"
            }
        },
        ZoneSlider {
            title: qsTr("Attenuation")
            unit: "%"
            bindedProperty: "attenuation"
        },
        ZqSettingsGrid {
            ZoneSlider {
                title: qsTr("X")
                bindedProperty: "positionX"
            }

            ZoneSlider {
                title: qsTr("Y")
                bindedProperty: "positionY"
            }

            ZoneSlider {
                title: qsTr("Width")
                unit: "%"
                bindedProperty: "width"
            }

            ZoneSlider {
                title: qsTr("Height")
                unit: "%"
                bindedProperty: "height"
            }
        },
        RowLayout {
            spacing: 8

            ZqButton {
                uniqueId: "zones" + page.projector.projectorId + "_add"
                text: qsTr("Add")
                toolTip: qsTr("Keep this zone and go on with a copy of it")
                onClicked: page.deadzone.add()
            }

            ZqButton {
                uniqueId: "zones" + page.projector.projectorId + "_clear"
                text: qsTr("Clear")
                toolTip: qsTr("Take away all zones but one, in the middle")
                onClicked: page.deadzone.clear()
            }
        },
        ZqSetupHint {
            text: qsTr("Preview draws the zone that the sliders move in white, and those you added in color. "
                + "The zones dim the projector, not the picture in this window.")
        }
    ]
}
