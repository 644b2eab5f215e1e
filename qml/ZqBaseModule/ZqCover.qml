import QtQuick 2.15

/// Takes the clicks that aren't meant for what lies below: for a moment, and as long as they follow in a hurry.
MouseArea {
    property alias moment: rest.interval

    function begin() { rest.restart() }

    visible: rest.running
    onPressed: begin()

    Timer {
        id: rest

        interval: Qt.styleHints.mouseDoubleClickInterval
    }
}
