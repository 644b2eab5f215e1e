#pragma once

#include "Song.h"

/// The song as people play it: drums and chords fall a little beside the beat, some softer, some louder. What a player
/// hits stays exact. The same song always comes out the same.
Song withGroove(Song song);
