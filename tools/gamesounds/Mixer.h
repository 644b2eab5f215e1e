#pragma once

#include "Song.h"
#include "Stereo.h"

/// Plays a song with its echo and its room, as loud as every other one and exactly as long as its beats.
Stereo mixSong(const Song& song);
