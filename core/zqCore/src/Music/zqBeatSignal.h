#pragma once

/// An envelope that jumps to every peak, decays from it, and turns its direction with every rise.
struct zqBeatSignal
{
    float level = 0;
    float scale = 1.55f;
    float lowerBound = 0.1f; ///< what lies below counts as 0
    float sustain = 0.01f; ///< what is left of the level after one `power`
    float direction = 1; ///< +1 or -1
    bool rising = false;

    /// `power` is the time since the last call in units of the sustain, 1/60 for a decay a second.
    float process(float x, float power);
};
