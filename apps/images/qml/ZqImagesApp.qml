import QtQuick 2.15
import ZqAppPlatformModule 1.0

ZqApp {
    id: page

    appObject: appManager.imagesApp

    content: ZqVisGroupPage {
        anchors.fill: parent
        visGroup: appObject.visGroup
    }
}
