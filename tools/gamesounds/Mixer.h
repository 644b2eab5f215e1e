#pragma once

#include "Song.h"
#include "Stereo.h"

/// Plays a song with its echo and its room, as loud as every other one and exactly as long as its beats.
Stereo mixSong(const Song& song);

/// What the player's notes add to it, or all others; as loud as they are among each other.
Stereo mixPart(const Song& song, bool isPlayers);
