#pragma once

#include <opencv2/core.hpp>

/// Takes the noise out of a camera's pictures, or their outlines would boil: what stands still is averaged over some
/// frames, what moves is taken as it is.
class zqCalmPicture
{
public:
    /// The next picture, in greys.
    cv::Mat next(const cv::Mat& frame);

private:
    cv::Mat1f m_mean;
};
