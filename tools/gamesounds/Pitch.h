#pragma once

/// Reads "A4", "C#5" and "Eb3" and moves behind them; hertz, 0 for anything else.
float readPitch(const char*& text);

/// Semitones above c that "A", "C#" and "Eb" name, and moves behind them; -1 for anything else.
int readTone(const char*& text);
