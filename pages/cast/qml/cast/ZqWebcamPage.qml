import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What of a camera is cast. The bottom bar chooses the camera.
ColumnLayout {
    id: webcam

    spacing: zqStyle.spacing

    ZqSlider {
        Layout.fillWidth: true
        title: qsTr("Detail")
        toolTip: Math.round(value) + "%"
        uniqueId: "cast_webcamDetail"
        bindedTarget: appObject
        bindedProperty: "webcamQuality"
    }

    ZqTextSwitch {
        text: qsTr("Preview")
        bindedTarget: appObject
        bindedProperty: "isWebcamPreviewEnabled"
    }

    ZqTextSwitch {
        text: qsTr("Cast Webcam")
        bindedTarget: appObject
        bindedProperty: "isWebcamEnabled"
    }

    ZqVisibilityDelegate {
        parent: bottomBar.rightPanelLayout
        isVisible: webcam.visible

        ZqTopCombobox {
            model: Array.from({ length: Math.max(appObject.cameraCount, 0) }, (_, i) => qsTr("Camera ") + (i + 1))
            emptyText: appObject.cameraCount === 0 ? qsTr("No camera") : ""
            enabled: count > 0
            currentIndex: appObject.cameraIndex
            onActivated: appObject.setCameraIndex(index)
        }
    }
}
