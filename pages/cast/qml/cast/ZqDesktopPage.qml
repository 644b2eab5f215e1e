import QtQuick 2.15
import QtQuick.Layouts 1.15
import ZqBaseModule 1.0

/// What of the desktop is cast.
ColumnLayout {
    spacing: zqStyle.spacing

    component WindowSlider: ZqSlider {
        /// What is as wide or as high as the screen has no other place on it.
        property bool hasRoom: true

        Layout.fillWidth: true
        enabled: hasRoom && !appObject.isDesktopCastFullScreen
        toolTip: Math.round(value) + "%"
        bindedTarget: appObject
    }

    ZqTextSwitch {
        text: qsTr("Desktop Casting")
        bindedTarget: appObject
        bindedProperty: "isDesktopEnabled"
    }

    ZqTextSwitch {
        text: qsTr("Cast Full Screen")
        bindedTarget: appObject
        bindedProperty: "isDesktopCastFullScreen"
    }

    WindowSlider {
        title: qsTr("Width")
        uniqueId: "cast_desktopWidth"
        bindedProperty: "desktopWindowX2"
    }

    WindowSlider {
        title: qsTr("Height")
        uniqueId: "cast_desktopHeight"
        bindedProperty: "desktopWindowY2"
    }

    WindowSlider {
        hasRoom: appObject.desktopWindowX2 < 100
        title: qsTr("X Position")
        uniqueId: "cast_desktopXPos"
        bindedProperty: "desktopWindowX1"
    }

    WindowSlider {
        hasRoom: appObject.desktopWindowY2 < 100
        title: qsTr("Y Position")
        uniqueId: "cast_desktopYPos"
        bindedProperty: "desktopWindowY1"
    }

    ZqSlider {
        Layout.fillWidth: true
        title: qsTr("Detail")
        toolTip: Math.round(value) + "%"
        uniqueId: "cast_desktopDetail"
        bindedTarget: appObject
        bindedProperty: "desktopQuality"
    }
}
