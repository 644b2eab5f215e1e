#pragma once

#include <opencv2/core.hpp>

#include <vector>

/// Traces pictures for a beam that passes each line once and has time for all of them: a thin stroke becomes one line
/// along its middle, whatever is wider gets an outline. Any thread.
namespace zqStrokeLines {
using Lines = std::vector<std::vector<cv::Point2f>>; ///< in pixels, rows downwards

struct Measure
{
    double faintness; ///< of lines and of the light between them, 0 to 1: from plain to see to the ground's own grain
    double fading; ///< share of a stroke's contrast down to which it goes on
    double widestGap; ///< pixels that a line goes on over
    double shortest; ///< pixels: what is smaller, with all that belongs to it, is dust
    double strongest; ///< share of the lines that stays, 0 to 1: those that stand out most
    double longest; ///< share of these that stays
    double tolerance; ///< pixels that a line may be off
    float sharpness; ///< of corners, 0 to 1
};

/// The picture is one channel of greys.
Lines of(const cv::Mat& picture, const Measure& measure);
} // namespace zqStrokeLines
