#pragma once

#include <QString>

/// Writes a minute of dance music with drums, a bass line and breaks as a WAV file.
void writeTrack(const QString& path);
