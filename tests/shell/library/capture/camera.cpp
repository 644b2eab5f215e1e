#include "StandInCameras.h"
#include "zqCaptureCamera.h"

#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>

struct CameraCapture : testing::Test
{
    CameraCapture()
    {
        camera->setFrameRate(200);
        QObject::connect(
            camera.get(), &zqCaptureCamera::error, &receiver, [this](const QString& text) { errors.append(text); });
    }
    bool opens(int index) const
    {
        return QTest::qWaitFor([=] { return bench->open == index; });
    }
    bool hangs() const
    {
        return QTest::qWaitFor([this] { return bench->isHanging.load(); });
    }

    std::shared_ptr<CameraBench> bench = std::make_shared<CameraBench>();
    std::unique_ptr<zqCaptureCamera> camera = std::make_unique<zqCaptureCamera>(new StandInCameras(bench));
    QObject receiver;
    QStringList errors;
};

TEST_F(CameraCapture, SendsPicturesInTheFormatThatIsAskedFor)
{
    const struct
    {
        int size;
        bool isMiddleOnly;
        cv::Size picture;
        int discX; ///< of the camera's 160
    } cases[] = {{480, true, {480, 480}, 80}, {240, true, {240, 240}, 40}, {320, false, {320, 240}, 80},
        {-1, false, {640, 480}, 160}, {-1, true, {480, 480}, 80}};
    for (const auto& [size, isMiddleOnly, expected, discX] : cases) {
        std::atomic<int> sent{0};
        cv::Mat picture;
        camera->setOutputFormat(size, isMiddleOnly);
        const auto connection = QObject::connect(
            camera.get(), &zqCaptureCamera::sendCaptureFrame, camera.get(),
            [&](int, const cv::Mat& frame) {
                if (sent++ == 0)
                    picture = frame;
            },
            Qt::DirectConnection);
        camera->startCapture();
        EXPECT_TRUE(QTest::qWaitFor([&] { return sent > 1; }));
        camera->stopCapture();
        EXPECT_TRUE(opens(-1));
        QObject::disconnect(connection);
        EXPECT_EQ(picture.size(), expected);
        cv::Mat grey;
        cv::extractChannel(picture, grey, 0);
        const cv::Moments moments = cv::moments(grey);
        EXPECT_NEAR(moments.m10 / moments.m00, discX, 1);
    }
}

TEST_F(CameraCapture, IsCalledOffWhileTheCamerasAreCounted)
{
    bench->isSlow = true;
    camera->startCapture();
    EXPECT_TRUE(camera->isCaptureStarted());
    EXPECT_TRUE(hangs());
    camera->stopCapture();
    EXPECT_FALSE(camera->isCaptureStarted());
    bench->isSlow = false;
    QTest::qWait(80);
    EXPECT_EQ(bench->openings, 0);
}

TEST_F(CameraCapture, OpensTheChosenCameraOnce)
{
    bench->count = 3;
    QSignalSpy counted(camera.get(), &zqCaptureCamera::cameraCounted);
    camera->startCapture();
    EXPECT_TRUE(opens(0));
    camera->setCameraIndex(0);
    camera->setCameraIndex(3);
    camera->setCameraIndex(2);
    EXPECT_TRUE(opens(2));
    EXPECT_EQ(bench->openings, 2);
    EXPECT_EQ(counted.count(), 1);
    camera->toggleCamera();
    EXPECT_TRUE(opens(0)) << "after the last comes the first";

    // The chosen one is unplugged.
    camera->setCameraIndex(2);
    camera->stopCapture();
    EXPECT_TRUE(opens(-1));
    bench->count = 1;
    camera->startCapture();
    EXPECT_TRUE(opens(0));
    EXPECT_EQ(errors, QStringList());
}

TEST_F(CameraCapture, TriesAgainAfterAnErrorWhenAnotherCameraIsChosen)
{
    bench->count = 0;
    camera->startCapture();
    EXPECT_TRUE(QTest::qWaitFor([&] { return errors == QStringList("No cameras found"); }));
    EXPECT_FALSE(camera->isCaptureStarted());

    bench->count = 2;
    bench->isReadable = false;
    camera->setCameraIndex(1);
    EXPECT_TRUE(QTest::qWaitFor([&] { return errors.last() == "Can't read from camera"; }));
    EXPECT_EQ(bench->open, -1);

    bench->isReadable = true;
    camera->toggleCamera();
    EXPECT_TRUE(opens(0));
    EXPECT_TRUE(camera->isCaptureStarted());
    EXPECT_EQ(errors.size(), 2);

    bench->isReadable = false;
    EXPECT_TRUE(opens(-1));
    camera->stopCapture();
    camera->setCameraIndex(1);
    QTest::qWait(30);
    EXPECT_EQ(bench->openings, 2) << "nobody wants a picture any more";
}

TEST_F(CameraCapture, ComesBackWhenItsCableHasSlipped)
{
    std::atomic<bool> hasPicture{false};
    QObject::connect(
        camera.get(), &zqCaptureCamera::sendCaptureFrame, camera.get(), [&] { hasPicture = true; },
        Qt::DirectConnection);
    bench->count = 2;
    camera->startCapture();
    EXPECT_TRUE(opens(0));
    camera->setCameraIndex(1);
    EXPECT_TRUE(opens(1));
    EXPECT_TRUE(QTest::qWaitFor([&] { return hasPicture.load(); }));

    bench->count = 1;
    bench->isReadable = false;
    EXPECT_TRUE(opens(-1));
    bench->isReadable = true;
    EXPECT_TRUE(QTest::qWaitFor([this, before = bench->countings.load()] { return bench->countings > before; }));
    bench->count = 2;
    EXPECT_TRUE(opens(1));
    EXPECT_EQ(bench->openings, 3) << "another camera took its place";
    camera.reset();
}

TEST_F(CameraCapture, WaitsUntilAnotherObjectsCameraIsClosed)
{
    const auto otherBench = std::make_shared<CameraBench>();
    zqCaptureCamera other(new StandInCameras(otherBench));
    other.startCapture();
    EXPECT_TRUE(QTest::qWaitFor([&] { return otherBench->open == 0; }));
    camera->startCapture();
    QTest::qWait(80);
    EXPECT_EQ(bench->open, -1);
    other.stopCapture();
    EXPECT_TRUE(opens(0));
    EXPECT_EQ(otherBench->open, -1);
}

TEST_F(CameraCapture, LeavesADeadCameraBehind)
{
    camera->startCapture();
    EXPECT_TRUE(opens(0));
    bench->isSlow = true;
    EXPECT_TRUE(hangs());
    camera.reset();
    bench->isSlow = false;
    EXPECT_TRUE(opens(-1)) << "its thread ends when the camera answers";
    QTest::qWait(20);
}
