import QtQuick 2.15

/// Who wants darkness in a hurry clicks three times, or while the window hangs, or together with somebody else. None of
/// that brings the light back: for a moment after darkness nothing does, and each further try begins the moment anew.
Timer {
    /// Who made it dark, or has tried since: a hand of `ZqLaserSwitch`, "several" for more than one, empty for nobody.
    property string hand
    /// Tenths of a second. They are counted, since a clock runs on while the window hangs and the clicks wait.
    property int passed

    function begin(by) {
        hand = by
        passed = 0
        restart()
    }

    /// Whether this hand would bring light by mistake.
    function catches(by) {
        const isSame = hand === by
        // Nobody presses Escape and then Shift+Escape by mistake, and with hotkeys and pads one plays on the beat.
        const moment = hand === "Escape" && by === "Shift+Escape" ? 0 : isSame && by === "hotkey" ? 3 : 6
        if (!running || passed >= moment)
            return false
        begin(isSame || !hand || by === "Escape" ? by : "several")
        return true
    }

    objectName: "haste"
    interval: 100
    repeat: true
    onTriggered: if (++passed === 6) stop()
}
