#pragma once

#include "zqVisionImageUtil.h"

namespace zqCorners {
/// Gives the straight sides of a traced shape back what the pixels took: their direction, and sharp corners where they
/// meet. The polygon consists of points of the line.
zqVisionImageUtil::Contour sharpen(const zqVisionImageUtil::Contour& polygon, const zqVisionImageUtil::Contour& line);
} // namespace zqCorners
