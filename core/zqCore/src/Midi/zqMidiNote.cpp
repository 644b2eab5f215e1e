#include "zqMidiNote.h"

#include <array>

static constexpr int NotesPerOctave = 12;
static constexpr int MaxNote = 127;
static constexpr std::array<const char*, NotesPerOctave> Names{
    "C", "C#", "D", "D#", "E", "F", "F#", "G", "G#", "A", "A#", "B"};

QString zqMidiNote::noteToString(unsigned char note)
{
    return QLatin1String(Names[note % NotesPerOctave]) + QString::number(note / NotesPerOctave);
}

unsigned char zqMidiNote::noteFromString(const QString& text, bool& ok)
{
    ok = false;
    if (text.size() < 2)
        return 0;

    // The longest name that fits: "C#4" is no C.
    const QString name = text.toUpper();
    int pitch = NotesPerOctave - 1;
    while (pitch >= 0 && !name.startsWith(QLatin1String(Names[pitch])))
        --pitch;
    if (pitch < 0)
        return 0;

    const QString octave = name.mid(int(qstrlen(Names[pitch])));
    const qint64 note = pitch + qint64(octave.toInt(&ok)) * NotesPerOctave;
    ok = ok && note >= 0 && note <= MaxNote;
    return static_cast<unsigned char>(ok ? note : pitch);
}
