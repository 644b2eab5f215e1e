import QtQuick 2.15
import ZqBaseModule 1.0

/// Who wants darkness in a hurry clicks three times, or while the window hangs, or together with somebody else. None of
/// that brings the light back: for a moment after darkness nothing does, and each further try begins the moment anew.
ZqMoment {
    /// It was dark before, and only the mouse may mean something else, as the click does that brings the window forward.
    property bool isForMouse: false

    function beginForAll() {
        isForMouse = false
        begin()
    }

    /// When something has come by itself, as a projector or the window.
    function beginForMouse() {
        if (!running)
            isForMouse = true
        begin()
    }

    /// Whether this hand, "mouse" or "key", would bring light by mistake.
    function catches(hand) {
        if (!running || (isForMouse && hand !== "mouse"))
            return false
        beginForAll()
        return true
    }

    objectName: "haste"
}
