#include "RecordingMidi.h"
#include "ScriptedDialogs.h"
#include "Settings.h"
#include "StandInCameras.h"
#include "TestShell.h"
#include "zqFrameBuffer.h"
#include "zqHarpApp.h"
#include "zqLaserController.h"
#include "zqVisualizationTask.h"

#include <QTest>
#include <gtest/gtest.h>

namespace {
using Message = RecordingMidi::Message;

/// The harp with a camera that sees what its laser draws.
struct HarpPage : testing::Test
{
    static constexpr int Side = 480; ///< of the camera's picture, in pixels

    HarpPage()
    {
        shell.core()->task()->setIsShowLogo(false);
        page.set_isActive(true);
        page.set_currentMidiOutIndex(1);
    }
    ~HarpPage() override { page.set_isActive(false); }

    /// The ends of the strings, seen from below; hands hide some of them.
    cv::Mat ceiling(const std::vector<int>& brokenStrings = {})
    {
        shell.core()->task()->fillBuffer(&buffer);
        frame.resize(buffer.getAvailable());
        buffer.get(frame.data(), unsigned(frame.size()));
        cv::Mat picture(Side, Side, CV_8UC3, cv::Scalar());
        const auto pixel = [](float x, float y) {
            return cv::Point(int((1 + x) / 2 * Side), int((1 - y) / 2 * Side));
        };
        for (const zqVertex& point : frame)
            if (!point.isBlank())
                cv::circle(picture, pixel(point.x(), point.y()), 4,
                    {point.b() * 255.0, point.g() * 255.0, point.r() * 255.0}, cv::FILLED);
        const int count = page.get_isMajorScale() ? 8 : 13;
        for (int string : brokenStrings) {
            const float place = (float(string) + 0.5f) / float(count) * 2 - 1;
            const cv::Point end = page.get_isHorizontal() ? pixel(-place, 0) : pixel(0, place);
            cv::circle(picture, end, 10, {}, cv::FILLED);
        }
        return picture;
    }
    void startPlaying()
    {
        bench->show(ceiling());
        midi.forget();
        page.set_isPlaying(true);
        // One may be late, and two agree.
        EXPECT_TRUE(QTest::qWaitFor([this, end = bench->seen + 4] { return bench->seen >= end; }));
        EXPECT_TRUE(page.get_isPlaying());
        EXPECT_TRUE(midi.sent(0).empty());
    }

    FreshSettings fresh;
    ScriptedDialogs dialogs;
    TestShell shell;
    RecordingMidi midi;
    std::shared_ptr<CameraBench> bench = std::make_shared<CameraBench>();
    zqFrameBuffer buffer;
    std::vector<zqVertex> frame;
    zqHarpApp page{
        nullptr, new zqMidiOutput(std::make_unique<RecordingClient>(midi), nullptr), new StandInCameras(bench)};
};
} // namespace

TEST_F(HarpPage, PlaysTheNotesOfTheBeamsThatAHandBreaks)
{
    for (bool isMajorScale : {false, true})
        for (bool isHorizontal : {false, true}) {
            page.set_isMajorScale(isMajorScale);
            page.set_isHorizontal(isHorizontal);
            startPlaying();
            bench->show(ceiling({3}));
            const unsigned char note = isMajorScale ? 29 : 28;
            EXPECT_EQ(midi.sent(1), std::vector<Message>({{0x90, note, 90}}));
            bench->show(ceiling());
            EXPECT_EQ(midi.sent(2), std::vector<Message>({{0x90, note, 90}, {0x80, note, 90}}));
            page.set_isPlaying(false);
        }
}

TEST_F(HarpPage, SeesTheStringsInEveryColour)
{
    for (int style = 0; style < page.styles().size(); ++style) {
        // Grey strings are darker than the standard threshold.
        page.set_threshold(60);
        page.set_currentStyleIndex(style);
        startPlaying();
        bench->show(ceiling({12}));
        EXPECT_EQ(midi.sent(1), std::vector<Message>({{0x90, 37, 90}})) << style;
        page.set_isPlaying(false);
    }
}

TEST_F(HarpPage, ShowsEveryStringAtLeastSixtyTimesASecond)
{
    for (bool isMajorScale : {false, true}) {
        page.set_isMajorScale(isMajorScale);
        ceiling();
        EXPECT_LE(frame.size(), 500u);
    }
}

TEST_F(HarpPage, ForgetsItsNotesWhenPlayingEnds)
{
    startPlaying();
    bench->show(ceiling({0}));
    EXPECT_EQ(midi.sent(1).size(), 1u);
    page.set_isPlaying(false);
    EXPECT_EQ(midi.sent(2).back(), Message({0x80, 25, 90}));
    EXPECT_TRUE(QTest::qWaitFor([this] { return bench->open == -1; })) << "nobody looks";

    startPlaying();
    bench->show(ceiling({0}));
    EXPECT_EQ(midi.sent(1), std::vector<Message>({{0x90, 25, 90}}));
    // Another output takes over.
    page.set_currentMidiOutIndex(0);
    EXPECT_EQ(midi.sent(2).size(), 2u);
    EXPECT_TRUE(page.get_isFluidSynth());
    EXPECT_EQ(midi.openPort, -1);
}

TEST_F(HarpPage, EndsWithTheLaser)
{
    auto* laser = shell.core()->laserController();
    laser->update_isActive(true);
    startPlaying();
    laser->update_isActive(false);
    bench->show(cv::Mat(Side, Side, CV_8UC3, cv::Scalar()));
    EXPECT_FALSE(page.get_isPlaying());
    QTest::qWait(50);
    EXPECT_TRUE(midi.sent(0).empty()) << "no string is lit, and none sounds";
}

TEST_F(HarpPage, PlaysOnWhenTheCameraIsBack)
{
    auto* laser = shell.core()->laserController();
    laser->update_isActive(true);
    for (const bool isWanted : {true, false}) {
        startPlaying();
        bench->count = 0;
        bench->isReadable = false;
        EXPECT_TRUE(QTest::qWaitFor([this] { return !page.get_isPlaying(); }));
        if (!isWanted)
            laser->update_isActive(false);
        bench->isReadable = true;
        bench->count = 1;
        EXPECT_EQ(QTest::qWaitFor([this] { return page.get_isPlaying(); }, 2500), isWanted);
        if (isWanted) {
            bench->isReadable = false;
            EXPECT_TRUE(QTest::qWaitFor([this] { return !page.get_isPlaying(); }));
            EXPECT_EQ(dialogs.titles.size(), 1) << "a loose contact";
            bench->isReadable = true;
            EXPECT_TRUE(QTest::qWaitFor([this] { return page.get_isPlaying(); }));
        }
        page.set_isPlaying(false);
    }
}

TEST_F(HarpPage, SaysWhenTheCameraMissesStrings)
{
    bench->show(ceiling({2}));
    page.set_isPlaying(true);
    QTest::qWait(500);
    EXPECT_TRUE(page.get_isPlaying()) << "the first pictures may be dark";
    EXPECT_TRUE(QTest::qWaitFor([this] { return !page.get_isPlaying(); }));
    EXPECT_EQ(dialogs.titles.count("Can't start harp"), 1);
}

TEST(HarpDetection, LearnsNoStringsFromALateFrame)
{
    const auto picture = [](bool isHorizontal) {
        cv::Mat dots(480, 480, CV_8UC3, cv::Scalar());
        for (int place = 24; place < 480; place += 36)
            cv::circle(dots, isHorizontal ? cv::Point(place, 240) : cv::Point(240, place), 4, {0, 0, 255}, cv::FILLED);
        return dots;
    };
    zqHarpImageProcessor detection;
    std::vector<bool> broken;
    QObject::connect(&detection, &zqHarpImageProcessor::sendNotes, [&](const std::vector<bool>& now) { broken = now; });
    detection.setHorizontal(true);
    detection.start();
    for (bool isHorizontal : {false, true, true, true})
        detection.processFrame(picture(isHorizontal));
    EXPECT_EQ(broken, std::vector<bool>(13, false));
}

TEST(Harp, ShowsNoOldPictureOfALostCamera)
{
    const FreshSettings fresh;
    ScriptedDialogs dialogs;
    const TestShell shell;
    const auto bench = std::make_shared<CameraBench>();
    zqHarp harp(nullptr, new zqMidiOutput, new StandInCameras(bench));
    QString error;
    QObject::connect(&harp, &zqHarp::previewFailed, [&](const QString& text) { error = text; });
    harp.start();
    harp.setPreviewEnabled(true);
    for (bool isPlaying : {false, true}) {
        bench->isReadable = true;
        harp.setPlaying(isPlaying);
        harp.setPreviewEnabled(true);
        EXPECT_TRUE(QTest::qWaitFor([&] { return !harp.getLastImage().isNull(); }));
        bench->isReadable = false;
        EXPECT_TRUE(QTest::qWaitFor([&] { return harp.getLastImage().isNull(); })) << isPlaying;
        EXPECT_EQ(std::exchange(error, {}), "Can't read from camera") << isPlaying;
    }
    EXPECT_EQ(dialogs.titles, QStringList("Can't start harp"));
    harp.stop();
    shell.core()->task()->setVisualizer(nullptr, 0);
}

TEST_F(HarpPage, NeedsACamera)
{
    EXPECT_TRUE(QTest::qWaitFor([this] { return page.get_isHarpValid(); }));
    page.set_isActive(false);
    bench->count = 0;
    page.set_isActive(true);
    EXPECT_TRUE(QTest::qWaitFor([this] { return page.get_errorText() == "No camera found"; }));
    EXPECT_FALSE(page.get_isHarpValid());

    // No pop-up greets who left the preview on.
    bench->count = 1;
    bench->isReadable = false;
    page.set_isPreviewEnabled(true);
    EXPECT_TRUE(QTest::qWaitFor([this] { return page.get_errorText() == "Can't read from camera"; }));
    EXPECT_TRUE(dialogs.titles.isEmpty());
}

TEST_F(HarpPage, OpensItsOutputOnlyWhileItIsOnShow)
{
    EXPECT_EQ(midi.openPort, 0);
    page.set_isActive(false);
    EXPECT_EQ(midi.openPort, -1);
    page.set_currentMidiOutIndex(2);
    EXPECT_EQ(midi.openPort, -1);
    page.set_isActive(true);
    EXPECT_EQ(midi.openPort, 1);
}
