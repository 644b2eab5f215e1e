#pragma once

#include "zqVisionImageUtil.h"

/// Makes lines of edges. The contour of a thin edge runs along it and back, and a ring has one on either side: drawn
/// like that, every line would cost the beam twice its time.
namespace zqEdgeLines {
/// One open line of each edge, the longest first; those that nearly touch are joined, and rings are closed. What lies
/// within the nearness of a line, in pixels, belongs to it, as the other side of a thin stroke does.
zqVisionImageUtil::Contours fromContours(
    const cv::Size& picture, const zqVisionImageUtil::Contours& contours, int nearness);
} // namespace zqEdgeLines
