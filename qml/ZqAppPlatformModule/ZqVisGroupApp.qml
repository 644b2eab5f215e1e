import QtQuick 2.15

/// The page of a `zqVisGroupApp` that brings no file of its own: the visualizers of its groups.
ZqApp {
    content: ZqVisGroupPage {
        anchors.fill: parent
        visGroup: appObject.visGroup
    }
}
