#pragma once

/// A two-state switch driven by a level: it jumps on strong levels and glides on weak ones.
struct zqDiscr
{
    bool state = false;
    float position = 0; ///< 0 off to 1 on
    float speed = 0; ///< glide, position units an update
    float direction = 0; ///< glide: -1, 0 (none) or +1
    float hold = 0; ///< time until the next jump is allowed

    void update(float level, float step, float t1, float t2, float t3, bool want);
    float smooth(float a, float b) const { return (1 - position) * a + position * b; }
};
