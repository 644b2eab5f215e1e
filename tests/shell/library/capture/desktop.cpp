#include "ScreenPatch.h"
#include "zqCaptureDesktop.h"

#include <QTest>
#include <gtest/gtest.h>

TEST(DesktopCapture, KeepsItsPartOfTheScreenInsideIt)
{
    const QSize screen(1920, 1080);
    const struct
    {
        QPointF position;
        QSizeF size;
        QRect part;
    } cases[] = {
        {{0, 0}, {1, 1}, {0, 0, 1920, 1080}},
        {{-1, 1}, {1, 1}, {0, 0, 1920, 1080}},
        {{-1, -1}, {0.5, 0.5}, {0, 0, 960, 540}},
        {{1, 1}, {0.5, 0.5}, {960, 540, 960, 540}},
        {{-1, 0}, {0, 0}, {0, 508, 32, 64}},
        {{1, 1}, {0, 0}, {1888, 1048, 32, 32}},
    };
    for (const auto& [position, size, part] : cases)
        EXPECT_EQ(zqCaptureDesktop::partOfScreen(screen, position, size), part);
}

TEST(DesktopCapture, SendsWhatIsOnTheScreen)
{
    const ScreenPatch patch({400, 300, 400, 300}, Qt::red);
    zqCaptureDesktop desktop;
    cv::Mat picture;
    QObject::connect(&desktop, &zqCaptureDesktop::sendCaptureFrame, [&](int size, const cv::Mat& frame) {
        EXPECT_EQ(size, 640);
        picture = frame;
    });
    const auto hasColor = [&](int x, int y, const cv::Vec3b& color) {
        return QTest::qWaitFor([&] { return !picture.empty() && picture.at<cv::Vec3b>(y, x) == color; });
    };
    const cv::Vec3b red(0, 0, 255);

    desktop.startCapture();
    EXPECT_TRUE(hasColor(600, 400, red));
    EXPECT_EQ(picture.size(), cv::Size(640, 480));
    EXPECT_NE(picture.at<cv::Vec3b>(200, 600), red);
    desktop.setCaptureDimensionsPosZoom(1, 1, 0.5f, 0.5f);
    EXPECT_TRUE(hasColor(5, 5, red));

    desktop.stopCapture();
    picture.release();
    QTest::qWait(100);
    EXPECT_TRUE(picture.empty());
}
