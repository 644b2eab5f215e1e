#pragma once

#include <functional>
#include <vector>

class zqRendererOpenlase;

/// Where a song is.
struct zqLaserbeatsTime
{
    float seconds;
    float beats;
};

/// A picture behind the rail. All that moves in it follows from the song's time, so it is on the beat right after a
/// pause or a lost frame, too.
using zqLaserbeatsTrackEffect = std::function<void(zqRendererOpenlase*, const zqLaserbeatsTime&)>;

/// Those of a song, in the order in which its moments count them.
const std::vector<zqLaserbeatsTrackEffect>& laserbeatsTrackEffects(size_t song);
