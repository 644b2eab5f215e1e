import QtQuick 2.15
import ZqBaseModule 1.0

/// How one projector's lasers answer to the colours of the picture.
ZqSetupPage {
    id: page

    /// A `zqProjectorSetup`.
    property var projector

    objectName: "colorBalancePage"
    title: qsTr("Color Balance")

    scrollableContent: [
        ZqSettingsGrid {
            columns: 3

            Repeater {
                model: [
                    { title: qsTr("Max"), property: "max" },
                    { title: qsTr("Min"), property: "min" },
                    { title: qsTr("Gamma"), property: "gamma" }
                ].reduce((all, row) => all.concat(["R", "G", "B"].map(
                    channel => ({ title: row.title + " " + channel, property: row.property + channel + "Value" }))), [])

                ZqSetupSlider {
                    title: modelData.title
                    projector: page.projector
                    uniqueId: "colorBalance" + page.projector.projectorId + "_" + modelData.property
                    bindedTarget: page.projector.color
                    bindedProperty: modelData.property
                }
            }
        },
        ZqSetupSwitch {
            text: qsTr("TTL Mode")
            toolTip: qsTr("Disable Gradients for TTL Projector Compatibility")
            bindedTarget: page.projector.color
            bindedProperty: "isTtlMode"
        },
        ZqButton {
            uniqueId: "colorBalance" + page.projector.projectorId + "_reset"
            text: qsTr("Reset settings")
            toolTip: qsTr("Reset Color Settings to Recommended")
            onClicked: page.projector.color.askToReset()
        },
        ZqSetupHint { text: qsTr("These act on the projector, not on the picture in this window.") }
    ]
}
