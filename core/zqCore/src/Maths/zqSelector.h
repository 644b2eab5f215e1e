#pragma once

/// A chooser among n options, driven by a level: the stronger the level, the harder the change.
struct zqSelector
{
    int target = 0; ///< the option blended to
    int previous = 0; ///< the option blended from
    float progress = 0; ///< 0 previous to 1 target
    float weight = 0; ///< 1 - progress
    float value = 0; ///< the blended option number, 0 to n - 1
    float speed = 0; ///< progress an update
    float cooldown = 0; ///< falls to 0 before a middle level may switch again
    int level = 0; ///< strength of the change under way, 0 to 3

    /// One step; choice (0..1) names the candidate option, which is returned.
    int process(float choice, int n, float trigger, float low, float middle, float high, float rate);
    /// The same over a grid of n x n options.
    int process2D(float a, float b, int n, float trigger, float low, float middle, float high, float rate);
};
