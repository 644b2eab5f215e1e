#include "ScreenPatch.h"
#include "Settings.h"
#include "StandInCameras.h"
#include "TestShell.h"
#include "zqCastApp.h"
#include "zqVisualizationTask.h"
#include "zqVisualizer.h"

#include <QSignalSpy>
#include <QTest>
#include <gtest/gtest.h>

struct CastPage : testing::Test
{
    ~CastPage() override { page.set_isActive(false); } // takes it off the laser
    /// Whether the laser gets lines to draw.
    bool isLit() const
    {
        const zqVisualizer* visualizer = shell.core()->task()->getBaseVisualizer();
        return visualizer && visualizer->isValid();
    }
    bool lights() const
    {
        return QTest::qWaitFor([this] { return isLit(); });
    }
    bool opens(int camera) const
    {
        return QTest::qWaitFor([=] { return bench->open == camera; });
    }
    bool counts(int cameras) const
    {
        return QTest::qWaitFor([=] { return page.get_cameraCount() == cameras; });
    }
    bool says(const char* text) const
    {
        return QTest::qWaitFor([=] { return page.get_errorText() == text; });
    }
    bool getsPictures() { return QSignalSpy(&page, &zqCastApp::imageAvailable).wait(2000); }

    FreshSettings fresh;
    TestShell shell;
    std::shared_ptr<CameraBench> bench = std::make_shared<CameraBench>();
    zqCastApp page{nullptr, new StandInCameras(bench)};
};

TEST_F(CastPage, CastsTheDesktopWhileItIsSwitchedOn)
{
    const ScreenPatch patch({200, 150, 400, 300}, Qt::white);
    page.set_isDesktopEnabled(true);
    page.set_isActive(true);
    EXPECT_TRUE(lights());

    page.set_isDesktopEnabled(false);
    EXPECT_FALSE(isLit()) << "dark at once";
    EXPECT_TRUE(getsPictures());
    EXPECT_FALSE(isLit());

    // The middle of the patch has no outline.
    page.set_isDesktopEnabled(true);
    EXPECT_TRUE(lights());
    for (const char* name : {"desktopWindowX1", "desktopWindowY1"})
        page.setProperty(name, 50);
    for (const char* name : {"desktopWindowX2", "desktopWindowY2"})
        page.setProperty(name, 20);
    EXPECT_TRUE(QTest::qWaitFor([this] { return !isLit(); }));
    page.set_isDesktopCastFullScreen(true);
    EXPECT_TRUE(lights());

    page.set_isActive(false);
    EXPECT_FALSE(isLit());
    page.set_isActive(true);
    EXPECT_FALSE(isLit()) << "what was cast last is gone";
}

TEST_F(CastPage, OpensTheCameraWhileItIsWanted)
{
    page.set_currentService(zqCastApp::Webcam);
    QTest::qWait(30);
    EXPECT_EQ(bench->openings, 0) << "nobody sees it";
    page.set_isActive(true);
    EXPECT_TRUE(opens(0));
    EXPECT_FALSE(isLit());
    page.set_isWebcamPreviewEnabled(false);
    EXPECT_TRUE(opens(-1));

    page.set_isWebcamEnabled(true);
    EXPECT_TRUE(page.get_isWebcamPreviewEnabled());
    EXPECT_TRUE(lights());
    page.set_isWebcamPreviewEnabled(false);
    EXPECT_EQ(bench->open, 0);
    page.set_isWebcamEnabled(false);
    EXPECT_FALSE(isLit());
    EXPECT_TRUE(opens(-1));

    page.set_isWebcamEnabled(true);
    EXPECT_TRUE(opens(0));
    page.set_isActive(false);
    EXPECT_TRUE(opens(-1));
}

TEST_F(CastPage, ChoosesTheFirstCameraWhenTheirNumberChanges)
{
    bench->count = 2;
    page.set_currentService(zqCastApp::Webcam);
    page.set_isActive(true);
    EXPECT_TRUE(counts(2));
    page.toggleCamera();
    EXPECT_TRUE(opens(1));
    EXPECT_EQ(page.get_cameraIndex(), 1);

    page.set_isActive(false);
    EXPECT_TRUE(opens(-1));
    bench->count = 3;
    page.set_isActive(true);
    EXPECT_TRUE(counts(3));
    EXPECT_TRUE(opens(0));
    EXPECT_EQ(page.get_cameraIndex(), 0);

    // All are unplugged, and come back.
    page.setCameraIndex(2);
    page.setCameraIndex(5);
    EXPECT_TRUE(opens(2));
    EXPECT_EQ(page.get_cameraIndex(), 2);
    page.set_isActive(false);
    EXPECT_TRUE(opens(-1));
    bench->count = 0;
    page.set_isActive(true);
    EXPECT_TRUE(says("No cameras found"));
    page.set_isActive(false);
    bench->count = 3;
    page.set_isActive(true);
    EXPECT_TRUE(opens(0));
    EXPECT_EQ(page.get_cameraIndex(), 0);
}

TEST_F(CastPage, ForgetsTheErrorOfACameraThatWasLeftMeanwhile)
{
    bench->count = 2;
    page.set_currentService(zqCastApp::Webcam);
    page.set_isWebcamEnabled(true);
    page.set_isActive(true);
    EXPECT_TRUE(lights());
    EXPECT_TRUE(counts(2));

    // The camera fails, and the user chooses the other one before the page hears of it.
    bench->isReadable = false;
    while (bench->open != -1)
        QThread::msleep(1);
    bench->isReadable = true;
    page.setCameraIndex(1);
    EXPECT_TRUE(opens(1));
    EXPECT_TRUE(getsPictures());
    EXPECT_TRUE(getsPictures());
    EXPECT_TRUE(says(""));
}

TEST_F(CastPage, SaysWhatIsWrongAsLongAsItIs)
{
    page.set_currentService(zqCastApp::Webcam);
    page.set_isWebcamEnabled(true);
    page.set_isActive(true);
    EXPECT_TRUE(lights());
    bench->isReadable = false;
    EXPECT_TRUE(says("Can't read from camera"));
    EXPECT_FALSE(isLit()) << "the last picture doesn't stay";

    // It is plugged in again, and switched off and on.
    bench->isReadable = true;
    page.set_isWebcamEnabled(false);
    page.set_isWebcamEnabled(true);
    EXPECT_TRUE(lights());
    EXPECT_TRUE(says(""));
    bench->isReadable = false;
    EXPECT_TRUE(says("Can't read from camera"));

    page.set_currentService(zqCastApp::Desktop);
    EXPECT_EQ(page.get_errorText(), "");
    bench->count = 0;
    page.set_currentService(zqCastApp::Webcam);
    EXPECT_TRUE(says("No cameras found"));
    bench->count = 1;
    bench->isReadable = true;
    page.setCameraIndex(0);
    EXPECT_TRUE(lights());
    EXPECT_EQ(page.get_errorText(), "");
}
