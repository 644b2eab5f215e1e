#pragma once

#include "Song.h"

/// Tells of each section whether its tune can be hummed, how loud it is, and whether the tune stands out, as a table.
/// The tune is what the score marks as the player's; where it marks nothing, what the leading voice plays.
std::string measure(const Song& song);
