#include "zqCalmPicture.h"

#include <opencv2/imgproc.hpp>

#include <gtest/gtest.h>

struct CalmPicture : testing::Test
{
    /// A grey room, of a camera with noise, in which a light bar stands `x` pixels from the left.
    cv::Mat next(int x)
    {
        cv::Mat frame(120, 160, CV_8UC3, cv::Scalar::all(100));
        frame(cv::Rect(x, 20, 20, 80)) = cv::Scalar::all(180);
        cv::Mat noise(frame.size(), CV_16SC3);
        random.fill(noise, cv::RNG::NORMAL, 0, 6);
        cv::add(frame, noise, frame, {}, CV_8U);
        return calm.next(frame);
    }
    static double noiseOf(const cv::Mat& part)
    {
        cv::Scalar mean;
        cv::Scalar deviation;
        cv::meanStdDev(part, mean, deviation);
        return deviation[0];
    }

    cv::RNG random{1};
    zqCalmPicture calm;
};

TEST_F(CalmPicture, HasLessNoiseWhereNothingMoves)
{
    const cv::Rect wall(60, 0, 100, 120);
    const double atFirst = noiseOf(next(10)(wall));
    cv::Mat picture;
    for (int i = 0; i < 30; ++i)
        picture = next(10);
    EXPECT_LT(noiseOf(picture(wall)), atFirst / 2);
}

TEST_F(CalmPicture, LeavesNoTrailOfWhatMoves)
{
    for (int x = 0; x < 100; x += 5) {
        const cv::Mat picture = next(x);
        EXPECT_NEAR(cv::mean(picture(cv::Rect(x, 20, 20, 80)))[0], 180, 8) << x;
        const cv::Rect behind(0, 20, std::max(x - 2, 1), 80);
        EXPECT_NEAR(cv::mean(picture(behind))[0], x > 0 ? 100 : 180, 8) << x;
    }
}
