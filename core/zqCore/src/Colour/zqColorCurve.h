#pragma once

/// Maps one colour channel: the output at no light and at full light, and the bend between them.
struct zqColorCurve
{
    float minimum = 0;
    float maximum = 1;
    float gamma = 0; ///< -1 to 1, 0 is straight

    float get(float x) const;
};
