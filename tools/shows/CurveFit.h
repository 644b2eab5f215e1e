#pragma once

#include "zqBezierCurve.h"

#include <vector>

/// As few curves as pass through a line's points within a tolerance; sharp corners stay sharp.
std::vector<zqBezierCurve> fitCurves(const std::vector<zqVec2>& line, float tolerance);
