import QtQuick 2.15
import ZqBaseModule 1.0

/// Who wants darkness in a hurry clicks three times, or while the window hangs, or together with somebody else. None of
/// that brings the light back: for a moment after darkness nothing does, and each further try begins the moment anew.
ZqMoment {
    /// Who alone made it dark and has tried since: a hand of `ZqLaserSwitch`, or empty. "window" when it was dark before,
    /// and only the mouse may mean something else, as the click does that brings the window forward.
    property string hand

    function beginFor(by) {
        hand = by
        begin()
    }

    /// When something has come by itself, as a projector or the window.
    function beginForMouse() { beginFor(running ? hand : "window") }

    /// Whether this hand would bring light by mistake.
    function catches(by) {
        // One plays on the beat with hotkeys and pads, or with Escape and Shift+Escape.
        const isPlayed = by === "hotkey" && hand === by || by === "Shift+Escape" && hand === "Escape"
        const isFree = hand === "window" && by !== "mouse"
        if (!running || isFree || (isPlayed && passed >= 3))
            return false
        beginFor(hand === by ? by : "")
        return true
    }

    objectName: "haste"
}
