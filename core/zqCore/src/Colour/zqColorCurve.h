#pragma once

#include "zqShared.h"

/// Maps one colour channel: the output at no light and at full light, and the bend between them.
struct zqColorCurve
{
    zqShared<float> minimum = 0;
    zqShared<float> maximum = 1;
    zqShared<float> gamma = 0; ///< -1 to 1, 0 is straight

    float get(float x) const;
};
