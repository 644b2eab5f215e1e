import QtQuick 2.15

/// Takes for a moment the clicks that aren't meant for what lies below.
MouseArea {
    property alias tenths: moment.tenths
    /// Each click that it takes begins the moment anew.
    property bool isRenewed: false

    function begin() { moment.begin() }

    visible: moment.running
    onPressed: if (isRenewed) begin()

    ZqMoment {
        id: moment

        tenths: 4 // in which a double click is one
    }
}
