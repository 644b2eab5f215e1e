#pragma once

#include "zqVec2.h"

#include <vector>

/// A line with a radius at either end: an arm, a neck, the trunk of a bear.
struct Limb
{
    zqVec2 from;
    float fromRadius = 0;
    zqVec2 to;
    float toRadius = 0;
};

/// The closed lines around limbs that grow together like clay where they meet. The softness is the distance at which
/// they begin to. Every line has its inside to the left.
std::vector<std::vector<zqVec2>> softOutline(const std::vector<Limb>& limbs, float softness);
