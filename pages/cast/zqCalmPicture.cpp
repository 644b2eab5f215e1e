#include "zqCalmPicture.h"

#include <opencv2/imgproc.hpp>

#include <algorithm>

static constexpr int Surroundings = 7; ///< pixels a side: noise averages out in them, a movement doesn't
static constexpr float Noise = 4; ///< of 255
static constexpr float Movement = 14; ///< no frame before counts any more
static constexpr float NewShare = 0.15f; ///< of a frame where nothing moves

cv::Mat zqCalmPicture::next(const cv::Mat& frame)
{
    cv::Mat1b grey;
    cv::cvtColor(frame, grey, cv::COLOR_BGR2GRAY);
    if (m_mean.size() != grey.size())
        grey.convertTo(m_mean, CV_32F);
    cv::Mat1b calm;
    m_mean.convertTo(calm, CV_8U);
    cv::Mat1b change;
    cv::absdiff(grey, calm, change);
    cv::blur(change, change, {Surroundings, Surroundings});

    auto changed = change.begin();
    auto now = grey.begin();
    for (float& mean : m_mean) {
        const float share = (float(*changed++) - Noise) / (Movement - Noise);
        mean += (float(*now++) - mean) * std::clamp(share, NewShare, 1.0f);
    }
    m_mean.convertTo(calm, CV_8U);
    return calm;
}
