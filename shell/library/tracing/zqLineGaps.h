#pragma once

#include "zqVisionImageUtil.h"

namespace zqLineGaps {
/// Joins lines whose ends look at each other over a gap of at most so many pixels. Ends that lie on another line have
/// nothing to go on to.
zqVisionImageUtil::Contours close(const zqVisionImageUtil::Contours& lines, double widest);
} // namespace zqLineGaps
