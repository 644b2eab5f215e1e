import QtQuick 2.15

/// Takes for a moment the clicks that aren't meant for what lies below.
MouseArea {
    property alias moment: rest.interval

    function begin() { rest.restart() }

    visible: rest.running

    Timer {
        id: rest

        interval: Qt.styleHints.mouseDoubleClickInterval
    }
}
