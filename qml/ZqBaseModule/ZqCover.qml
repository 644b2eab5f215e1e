import QtQuick 2.15

/// Takes for a moment the clicks that aren't meant for what lies below.
MouseArea {
    /// Each click that it takes begins the moment anew.
    property bool isRenewed: false

    function begin() { moment.begin() }

    visible: moment.running || pressed
    onPressed: if (isRenewed) begin()
    onReleased: if (isRenewed) begin() // it may have been held for long

    ZqMoment { id: moment }
}
