#include "Pitch.h"

#include <cmath>

int readTone(const char*& text)
{
    static constexpr int Semitones[] = {9, 11, 0, 2, 4, 5, 7}; // a to g
    if (*text < 'A' || *text > 'G')
        return -1;
    int semitone = Semitones[*text++ - 'A'];
    if (*text == '#' || *text == 'b')
        semitone += *text++ == '#' ? 1 : 11;
    return semitone % 12;
}

float readPitch(const char*& text)
{
    const bool isCFlat = text[0] == 'C' && text[1] == 'b';
    const bool isBSharp = text[0] == 'B' && text[1] == '#';
    const int semitone = readTone(text);
    if (semitone < 0 || *text < '0' || *text > '9')
        return 0;
    const int octave = *text++ - '0' - isCFlat + isBSharp;
    return 440 * std::exp2(float(semitone - 9 + 12 * (octave - 4)) / 12);
}
