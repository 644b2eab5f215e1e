import QtQuick 2.15

/// One octave of a keyboard from F to E, for a page that offers `noteOctave`, `noteShift`, `getKey(note)`,
/// `playNote(note, isOn)` and the signal `notePlayed(note, isOn)`.
Item {
    id: piano

    property var player
    /// Above the first key, in half tones.
    readonly property var naturalNotes: [0, 2, 4, 6, 7, 9, 11]
    readonly property var blackNotes: [1, 3, 5, 8, 10]
    /// The natural key that each black one follows.
    readonly property var blackPlaces: [1, 2, 3, 5, 6]
    readonly property int firstNote: player ? player.noteOctave * 12 + player.noteShift : 0
    readonly property real keyWidth: width / naturalNotes.length

    /// Sounding notes by their place in the octave.
    property var litNotes: ({})

    implicitWidth: 420
    implicitHeight: 200

    function setLit(note, isOn) {
        const notes = Object.assign({}, litNotes)
        notes[note % 12] = isOn
        litNotes = notes
    }

    Connections {
        target: piano.player

        function onNotePlayed(note, isOn) { piano.setLit(note, isOn) }
    }

    component Key: ZqPianoKey {
        label: piano.player ? piano.player.getKey(note) : ""
        isLit: piano.litNotes[note % 12] === true
        // One octave above the computer key on the label.
        onPlayed: piano.player.playNote(note + 12, isOn)
    }

    Repeater {
        model: piano.naturalNotes

        Key {
            x: index * piano.keyWidth
            width: piano.keyWidth - 2
            height: piano.height
            note: piano.firstNote + modelData
        }
    }

    Repeater {
        model: piano.blackNotes

        Key {
            isBlack: true
            width: piano.keyWidth * 0.6
            x: piano.blackPlaces[index] * piano.keyWidth - width / 2
            height: piano.height * 0.6
            note: piano.firstNote + modelData
        }
    }
}
