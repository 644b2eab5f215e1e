import QtQuick 2.15
import QtQuick.Window 2.15

Window {
    id: window

    width: mainWindowLogic.width
    height: mainWindowLogic.height
    minimumWidth: mainWindowLogic.minimumWidth
    minimumHeight: mainWindowLogic.minimumHeight
    title: Qt.application.name + " v" + Qt.application.version + " BETA"
    color: "#101012"
    visible: true

    Component.onCompleted: setWindow(window)

    Shortcut {
        sequences: [StandardKey.Quit, "Ctrl+Q"]
        onActivated: Qt.quit()
    }
}
