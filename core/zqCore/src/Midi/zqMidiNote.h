#pragma once

#include <QList>
#include <QMetaType>
#include <QString>

/// A key pressed or released on some MIDI instrument.
struct zqMidiNote
{
    unsigned char note = 0; ///< 0 to 127, 60 is the middle C
    unsigned char velocity = 0; ///< 0 to 127
    bool on = false;
    int channel = -1; ///< 0 to 15, -1 when it came from no MIDI device

    /// "C5" for 60.
    static QString noteToString(unsigned char note);
    /// The reverse, in either case of letters; `ok` is false when the text names no note from 0 to 127.
    static unsigned char noteFromString(const QString& text, bool& ok);
};

/// A knob or slider moved.
struct zqMidiCCMessage
{
    unsigned char controller = 0;
    unsigned char value = 0; ///< 0 to 127
};

Q_DECLARE_METATYPE(zqMidiNote)
Q_DECLARE_METATYPE(zqMidiCCMessage)
