#include "zqEdgeLines.h"
#include "zqVisionImageUtil.h"

#include <opencv2/imgproc.hpp>

#include <gtest/gtest.h>

using Util = zqVisionImageUtil;

static Util::Contour across(int length)
{
    return {{0, 0}, {length, 0}};
}

TEST(TracingSteps, FitPicturesOfAnyShape)
{
    const struct
    {
        cv::Size picture, fitted, square;
    } cases[] = {
        {{640, 480}, {480, 360}, {640, 640}},
        {{480, 640}, {360, 480}, {640, 640}},
        {{641, 480}, {480, 359}, {641, 640}},
        {{704, 480}, {480, 327}, {704, 704}},
        {{1000, 1}, {480, 1}, {1000, 999}},
    };
    for (const auto& [picture, fitted, square] : cases) {
        const cv::Mat image(picture, CV_8UC3, cv::Scalar(90, 90, 90));
        EXPECT_EQ(Util::img_preprocess(480, image).size(), fitted) << picture;
        const cv::Mat boxed = Util::img_letterboxExpandToSquare(image, {255, 255, 255});
        EXPECT_EQ(boxed.size(), square) << picture;
        EXPECT_EQ(boxed.at<cv::Vec3b>(boxed.rows / 2, boxed.cols / 2)[0], 90) << picture;
        EXPECT_EQ(boxed.at<cv::Vec3b>(0, 0)[0], 255) << picture;
    }
}

TEST(TracingSteps, BrightenDarkPicturesOnly)
{
    for (const auto& [grey, expected] : {std::pair{0, 0}, {64, 85}, {100, 112}, {128, 128}, {200, 200}}) {
        const cv::Mat image(10, 10, CV_8UC3, cv::Scalar::all(grey));
        EXPECT_EQ(Util::img_grayimage(10, image).at<uchar>(5, 5), expected) << grey;
    }
}

TEST(TracingSteps, KeepTheLongestLinesUpToTheOneThatFillsTheBudget)
{
    const Util::Contours lines{across(10), across(40), across(30), across(20), {{5, 5}}};
    const auto kept = [](const Util::Contours& contours) {
        std::vector<int> lengths;
        for (const Util::Contour& contour : contours)
            lengths.push_back(contour.back().x);
        return lengths;
    };
    EXPECT_EQ(kept(Util::con_discardByLen(lines, 20)), std::vector<int>({40, 30, 20}));
    // Across a picture of 60 pixels the beam takes a point for each.
    EXPECT_EQ(kept(Util::con_clipToBeamTime(60, lines, 60)), std::vector<int>({40, 30}));
    EXPECT_EQ(kept(Util::con_clipToBeamTime(60, lines, 1)), std::vector<int>({40}));
    EXPECT_EQ(kept(Util::con_clipToBeamTime(6, lines, 900)), std::vector<int>({40, 30, 20}));
    EXPECT_TRUE(Util::con_clipToBeamTime(60, lines, 0).empty());
    EXPECT_EQ(Util::con_polygonize(lines, 1).size(), 4u) << "a point is no line";
}

TEST(TracingSteps, FollowEachEdgeOnce)
{
    // A bow whose contour begins at its top, a ring with a contour on either side, and a line that crosses another.
    cv::Mat1b edges(200, 200, uchar(0));
    cv::ellipse(edges, {50, 50}, {30, 30}, 0, 180, 360, 255);
    cv::circle(edges, {140, 50}, 30, 255);
    cv::line(edges, {10, 150}, {190, 150}, 255);
    cv::line(edges, {100, 110}, {100, 190}, 255);
    const Util::Contours lines = zqEdgeLines::fromContours(edges.size(), Util::con_findContours(edges), 4);

    std::vector<int> lengths;
    for (const Util::Contour& line : lines)
        lengths.push_back(int(cv::arcLength(line, false)));
    ASSERT_EQ(lengths.size(), 4u);
    EXPECT_NEAR(lengths[0], 2 * 3.14 * 30, 20);
    EXPECT_NEAR(lengths[0] + lengths[1] + lengths[2] + lengths[3], 3 * 3.14 * 30 + 180 + 80, 60);
}
