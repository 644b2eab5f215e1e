#pragma once

#include <QStringList>

static const QString MusicFile = "/track.wav";

/// Writes a minute of dance music with drums, a bass line and breaks.
void writeTrack(const QString& path);
/// Puts files of every kind that can be imported into the folder, and some that are damaged or none at all; returns
/// them and the folder itself.
QStringList packFiles(const QString& folder);
