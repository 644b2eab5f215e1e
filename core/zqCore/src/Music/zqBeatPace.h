#pragma once

#include "zqManualBpmBeat.h"
#include "zqMusicManager.h"

#include <algorithm>
#include <cmath>

/// Keeps what moves at the tempo on the beat, too: of the music, or of the manual tempo, which needs no sound. Main
/// thread.
namespace zqBeatPace {
inline bool hasBeat(const zqMusicManager& music)
{
    return music.manualBpmBeat()->isRunning() || !music.isSilent();
}

/// The speed that brings a movement nearer to the beat, as a factor. The movement goes so many ways a beat, and `way`
/// is whole at the end of each.
inline double correction(const zqMusicManager& music, double way, int waysPerBeat = 1)
{
    constexpr double MostBend = 0.1;
    if (!hasBeat(music))
        return 1;
    const double late = double(music.beatPlace()) * waysPerBeat - way;
    return 1 + std::clamp(late - std::round(late), -MostBend, MostBend);
}
} // namespace zqBeatPace
