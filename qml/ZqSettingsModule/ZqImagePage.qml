import QtQuick 2.15
import ZqBaseModule 1.0

/// Size, place and shape of one projector's picture.
ZqSetupPage {
    id: page

    /// A `zqProjectorSetup`.
    property var projector

    readonly property string idPrefix: "image" + projector.projectorId + "_"

    component ImageSlider: ZqSetupSlider {
        projector: page.projector
        uniqueId: page.idPrefix + bindedProperty
        bindedTarget: page.projector.image
    }

    component ImageSwitch: ZqSetupSwitch { bindedTarget: page.projector.image }

    objectName: "imagePage"
    title: qsTr("Image")

    scrollableContent: [
        ImageSwitch {
            text: qsTr("Lock Zoom X-Y")
            bindedProperty: "isLockZoom"
        },
        ZqSettingsGrid {
            ImageSlider {
                title: qsTr("Zoom X")
                unit: "%"
                bindedProperty: "maxZoomXValue"
            }

            ImageSlider {
                enabled: !page.projector.image.isLockZoom
                title: qsTr("Zoom Y")
                unit: "%"
                bindedProperty: "maxZoomYValue"
            }

            ImageSlider {
                enabled: page.projector.image.isPositionXAvailable
                title: qsTr("Position X")
                bindedProperty: "positionXValue"
            }

            ImageSlider {
                enabled: page.projector.image.isPositionYAvailable
                title: qsTr("Position Y")
                bindedProperty: "positionYValue"
            }

            ImageSwitch {
                text: qsTr("Flip X")
                toolTip: qsTr("Flip Image Horizontally")
                bindedProperty: "isFlipX"
            }

            ImageSwitch {
                text: qsTr("Flip Y")
                toolTip: qsTr("Flip Image Vertically")
                bindedProperty: "isFlipY"
            }

            ImageSlider {
                title: qsTr("Projection Swivel")
                bindedProperty: "keystoneYValue"
            }

            ImageSlider {
                title: qsTr("Projection Tilt")
                bindedProperty: "keystoneXValue"
            }

            ImageSlider {
                title: qsTr("Color Offset")
                bindedProperty: "offset"
            }
        },
        ZqButton {
            uniqueId: page.idPrefix + "swap"
            isSingle: true
            enabled: laserController.isSecondTaken
            text: qsTr("Swap")
            toolTip: qsTr("The laser goes off, then Laser 1 and Laser 2 trade places")
            onClicked: laserController.swapPlaces()
        },
        ZqSetupHint { text: qsTr("These act on the projector, not on the picture in this window.") }
    ]
}
