#include "zqFramekitHelper.h"
#include "zqImageHelper.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <QTemporaryFile>

TEST(ImageHelper, CarriesPicturesToOpenCvAndBack)
{
    QImage image(3, 2, QImage::Format_ARGB32);
    image.fill(qRgba(10, 20, 30, 128));
    image.setPixel(2, 1, qRgba(1, 2, 3, 0));
    const cv::Mat mat = zqImageHelper::matFromQImage(image);
    ASSERT_EQ(mat.size(), cv::Size(3, 2));
    EXPECT_EQ(mat.at<cv::Vec3b>(0, 0), cv::Vec3b(30, 20, 10));
    EXPECT_EQ(mat.at<cv::Vec3b>(1, 2), cv::Vec3b(255, 255, 255)) << "transparent is white";

    const QImage back = zqImageHelper::QImageFromMat(mat);
    EXPECT_EQ(back.format(), QImage::Format_RGB888);
    EXPECT_EQ(back.pixel(0, 0), qRgb(10, 20, 30));
    EXPECT_EQ(zqImageHelper::QImageFromMat(cv::Mat(2, 2, CV_8UC1, cv::Scalar(77))).pixel(1, 1), qRgb(77, 77, 77));
    EXPECT_TRUE(zqImageHelper::QImageFromMat(cv::Mat(2, 2, CV_32FC1)).isNull());
    EXPECT_TRUE(zqImageHelper::matFromQImage({}).empty());
}

TEST(ImageHelper, FitsPicturesIntoASquare)
{
    const struct
    {
        cv::Size from;
        cv::Size to;
    } cases[] = {{{40, 30}, {20, 15}}, {{30, 40}, {15, 20}}, {{8, 8}, {20, 20}}, {{400, 2}, {20, 1}}};
    for (const auto& c : cases)
        EXPECT_EQ(zqImageHelper::resizeFitInSquare(cv::Mat(c.from, CV_8UC3, cv::Scalar::all(0)), 20).size(), c.to);
}

TEST(FramekitHelper, BlankedPointsAreBlack)
{
    framekit::Frame frame;
    frame.points = {{0.5f, -1, 1, 2, 3, 255}, {0, 0, 9, 9, 9, 0}, {0, 0, 0, 0, 0, 255}};
    const auto frames = zqFramekitHelper::convertFramekitToOpenlase({frame, {}});
    ASSERT_EQ(frames.size(), 2u);
    EXPECT_EQ(frames[0][0].color, 0xFF010203u);
    EXPECT_FLOAT_EQ(frames[0][0].y, -1);
    EXPECT_EQ(frames[0][1].color, 0u);
    EXPECT_EQ(frames[0][2].color, 0u);
}

TEST(FramekitHelper, ReadsShowsThatCountTheirProjectorsFromOne)
{
    constexpr size_t ProjectorByte = 30;
    framekit::Frame frame;
    frame.points = {{0.5f, -1, 1, 2, 3, 255}};
    std::vector<uint8_t> bytes = framekit::ILDA::write({frame});
    bytes[ProjectorByte] = 1;
    QTemporaryFile file;
    ASSERT_TRUE(file.open());
    file.write(reinterpret_cast<const char*>(bytes.data()), qint64(bytes.size()));
    file.close();
    EXPECT_EQ(zqFramekitHelper::readIldaFile(file.fileName()).size(), 1u);
}

TEST(FramekitHelper, FindsThePictureOfAShowThatEndsInTheDark)
{
    framekit::Frame lit;
    lit.points = {{0.5f, -1, 1, 2, 3, 255}};
    const QTemporaryDir dir;
    for (const size_t place : {0, 2, 4}) {
        std::vector<framekit::Frame> frames(5);
        frames[place] = lit;
        const QString path = dir.filePath("show.ild");
        ASSERT_TRUE(framekit::ILDA::write(path.toStdString(), frames));
        EXPECT_FALSE(zqFramekitHelper::readIldaPicture(path).points.at(0).isBlank()) << place;
    }
}
