#pragma once

#include <opencv2/core.hpp>

#include <vector>

/// Traces pictures for a beam that passes each line once and has time for all of them: a thin stroke becomes one line
/// along its middle, whatever is wider gets an outline. Any thread.
namespace zqStrokeLines {
using Lines = std::vector<std::vector<cv::Point2f>>; ///< in pixels, rows downwards

struct Measure
{
    double contrast; ///< that makes a line, 0 to 255
    double fading; ///< share of it down to which a stroke goes on
    double shortest; ///< pixels: what is smaller, with all that belongs to it, is dust
    double strongest; ///< share of the lines that stays, 0 to 1: those that stand out most
    double longest; ///< share of these that stays
    double tolerance; ///< pixels that a line may be off
    float sharpness; ///< of corners, 0 to 1
};

/// The picture is one channel of greys.
Lines of(const cv::Mat& picture, const Measure& measure);
} // namespace zqStrokeLines
