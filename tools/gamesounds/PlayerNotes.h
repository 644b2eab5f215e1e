#pragma once

#include "Song.h"

/// What a player hits along with a song, made from the notes that the score marks as the player's. Four lines of
/// "a,b;a,b;...", times in beats:
///     beats     kind (1 the note before once more, 2 a higher one, 3 a lower one), beat
///     holds     start, end of a long note
///     offsets   beat from which the rail runs elsewhere, -0.5 for high passages to 0.5 for low ones
///     moments   beat, picture
std::string toBeats(const Song& song);
