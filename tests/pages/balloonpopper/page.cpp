#include "Settings.h"
#include "TestShell.h"
#include "zqBalloonPopper.h"
#include "zqDataDispatcher.h"
#include "zqFilterManager.h"
#include "zqFrameBuffer.h"
#include "zqLaserController.h"
#include "zqRendererOpenlase.h"
#include "zqTools.h"
#include "zqVisualizationTask.h"

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QFileInfo>
#include <QKeyEvent>
#include <gtest/gtest.h>

#include <cmath>
#include <set>

namespace {
constexpr unsigned ShotSamples = 600;

struct BalloonPage : testing::Test
{
    BalloonPage()
    {
        shell.core()->task()->setIsShowLogo(false);
        // The only frames are those of the test.
        QCoreApplication::processEvents();
        shell.core()->dataDispatcher()->stop();
        page.set_isActive(true);
    }
    ~BalloonPage() override { page.set_isActive(false); }

    struct Frame
    {
        std::vector<zqVertex> points;
        /// Of the full beam: white on one spot.
        std::vector<zqVertex> beam;
    };
    Frame frame()
    {
        shell.core()->task()->fillBuffer(&buffer);
        Frame frame;
        frame.points.resize(buffer.getAvailable());
        buffer.get(frame.points.data(), unsigned(frame.points.size()));
        for (const zqVertex& p : frame.points)
            if (p.r() == 1 && p.g() == 1 && p.b() == 1)
                frame.beam.push_back(p);
        QCoreApplication::processEvents();
        return frame;
    }
    bool isFiring() { return !frame().beam.empty(); }
    /// Frames until the beam's state changes, at most as many.
    int framesWhile(bool isOn, int most = 2000)
    {
        int count = 0;
        while (count < most && isFiring() == isOn)
            ++count;
        return count;
    }
    /// Where the dot of that reticle stands.
    CCPoint aim()
    {
        page.set_reticleType(zqBalloonPopperVisualizer::Dot);
        for (const zqVertex& point : frame().points)
            if (!point.isBlank())
                return {point.x(), point.y()};
        return {};
    }
    void mark(float x, float y)
    {
        page.set_isMouseControl(true);
        emit page.handleTargetingMotion(x, y);
        emit page.mark();
    }
    bool key(QEvent::Type type, int key, bool isRepeat = false)
    {
        QKeyEvent event(type, key, Qt::NoModifier, {}, isRepeat);
        return type == QEvent::KeyPress ? page.handleKeyPress(&event) : page.handleKeyRelease(&event);
    }

    FreshSettings fresh;
    TestShell shell;
    zqFrameBuffer buffer;
    zqVisualizer pattern;
    zqBalloonPopper page{nullptr};
};

/// Every way out of a shot.
struct WayOut
{
    const char* name;
    void (*leave)(BalloonPage& test);
    void (*comeBack)(BalloonPage& test);
};
void PrintTo(const WayOut& way, std::ostream* stream)
{
    *stream << way.name;
}

void nothing(BalloonPage&)
{
}

struct BalloonShot : BalloonPage, testing::WithParamInterface<WayOut>
{
    void expectNoBeamAfterTheWayOut()
    {
        GetParam().leave(*this);
        EXPECT_FALSE(isFiring());
        GetParam().comeBack(*this);
        EXPECT_EQ(framesWhile(false, 1000), 1000) << "without a touch";
        EXPECT_FALSE(page.get_isLongFire());
    }
};
} // namespace

TEST_F(BalloonPage, FiresAsLongAsAsked)
{
    EXPECT_EQ(framesWhile(false, 300), 300);
    EXPECT_TRUE(page.set_shootingDuration(10));
    emit page.handleTargetingMotion(0, 0);
    page.fire();
    const Frame first = frame();
    EXPECT_EQ(first.beam.size(), ShotSamples);
    EXPECT_TRUE(shell.core()->filterManager()->frameModes() & zqRendererOpenlase::SkipStillDimming) << "at full power";
    page.fire();
    EXPECT_EQ(framesWhile(true), 9) << "a second touch doesn't lengthen the shot";

    // A shorter duration counts at once.
    page.set_shootingDuration(300);
    page.fire();
    for (int i = 0; i < 50; ++i)
        EXPECT_TRUE(isFiring());
    page.set_shootingDuration(20);
    EXPECT_LE(framesWhile(true), 1);
}

TEST_F(BalloonPage, HoldsALongFireUntilTheNextTouch)
{
    page.set_isLongFire(true);
    EXPECT_EQ(framesWhile(true, 1000), 1000);
    page.fire();
    EXPECT_FALSE(isFiring());
    EXPECT_FALSE(page.get_isLongFire());

    page.set_shootMode(zqBalloonPopperVisualizer::Target);
    page.set_isLongFire(true);
    EXPECT_FALSE(isFiring());
    EXPECT_FALSE(page.get_isLongFire());
}

TEST_F(BalloonPage, WarnsThenFiresAtEveryMarkInTurn)
{
    const std::vector<CCPoint> places{{-0.5f, 0.5f}, {0.5f, 0.5f}, {0, -0.9f}};
    page.fire();
    page.set_shootMode(zqBalloonPopperVisualizer::Target);
    page.fire();
    EXPECT_EQ(framesWhile(false, 300), 300) << "there is no mark";

    page.set_shootingDuration(10);
    for (const CCPoint& place : places)
        mark(place.x, place.y);
    EXPECT_EQ(page.get_targetMarksSize(), 3);
    page.fire();
    size_t warning = 0;
    Frame shot;
    while ((shot = frame()).beam.empty())
        warning += shot.points.size();
    EXPECT_GE(warning, 60000u) << "two seconds, also without a sound card";
    EXPECT_EQ(page.get_targetMarksSize(), 2);

    for (const CCPoint& place : places) {
        for (int i = 0; i < 10; ++i, shot = frame()) {
            ASSERT_EQ(shot.beam.size(), ShotSamples);
            for (const zqVertex& point : shot.beam)
                ASSERT_TRUE(point.x() == place.x && point.y() == place.y);
        }
    }
    EXPECT_TRUE(shot.beam.empty());
    EXPECT_EQ(page.get_targetMarksSize(), 0);
}

TEST_F(BalloonPage, ReachesEverySpotInTheDark)
{
    page.set_isMouseControl(true);
    page.set_isLongFire(true);
    zqVertex last = frame().points.back();
    for (const CCPoint& place : {CCPoint(-1, -1), CCPoint(1, 1), CCPoint(0, 0)}) {
        emit page.handleTargetingMotion(place.x, place.y);
        for (const zqVertex& point : frame().points) {
            const float step = std::hypot(point.x() - last.x(), point.y() - last.y());
            EXPECT_TRUE(step == 0 || point.isBlank());
            EXPECT_LE(step, 0.15f);
            last = point;
        }
    }
}

TEST_P(BalloonShot, EndsWithEveryWayOut)
{
    page.set_shootingDuration(300);
    page.fire();
    ASSERT_TRUE(isFiring());
    expectNoBeamAfterTheWayOut();
}

TEST_P(BalloonShot, EndsALongFireWithEveryWayOut)
{
    page.set_isLongFire(true);
    ASSERT_TRUE(isFiring());
    expectNoBeamAfterTheWayOut();
}

TEST_P(BalloonShot, EndsTheWarningAndTheMarksWithEveryWayOut)
{
    page.set_shootMode(zqBalloonPopperVisualizer::Target);
    for (bool isWarning : {true, false}) {
        mark(0.5f, 0);
        mark(-0.5f, 0);
        page.fire();
        ASSERT_FALSE(isFiring());
        // Where there is a sound output, the warning lasts as long as it is heard.
        const QDeadlineTimer patience(10000);
        while (!isWarning && !isFiring())
            ASSERT_FALSE(patience.hasExpired());
        expectNoBeamAfterTheWayOut();
        page.set_shootMode(zqBalloonPopperVisualizer::Target);
    }
}

INSTANTIATE_TEST_SUITE_P(Ways, BalloonShot,
    testing::Values(WayOut{"another page", [](BalloonPage& t) { t.page.set_isActive(false); },
                        [](BalloonPage& t) {
                            t.page.set_isActive(true);
                        }},
        WayOut{"the laser's switch",
            [](BalloonPage& t) {
                zqLaserController* laser = t.shell.core()->laserController();
                laser->update_isActive(!laser->get_isActive());
            },
            [](BalloonPage& t) {
                zqLaserController* laser = t.shell.core()->laserController();
                laser->update_isActive(!laser->get_isActive());
            }},
        WayOut{"another projector",
            [](BalloonPage& t) { t.shell.core()->laserController()->update_connectedDevices(1); },
            [](BalloonPage& t) {
                t.shell.core()->laserController()->update_connectedDevices(0);
            }},
        WayOut{"a test pattern", [](BalloonPage& t) { t.shell.core()->task()->setVisualizer(&t.pattern, 5); },
            [](BalloonPage& t) {
                t.shell.core()->task()->setVisualizer(nullptr, 5);
            }},
        WayOut{"a hang", [](BalloonPage& t) { t.buffer.setUnwatched(true); },
            [](BalloonPage& t) {
                t.buffer.setUnwatched(false);
            }},
        WayOut{"another mode", [](BalloonPage& t) { t.page.set_shootMode(1 - t.page.get_shootMode()); }, nothing},
        WayOut{"a reset", [](BalloonPage& t) { t.page.resetSettings(); }, nothing}));

TEST_F(BalloonPage, FiresOnlyWhileTheProjectorIsOn)
{
    zqLaserController* laser = shell.core()->laserController();
    laser->update_connectedDevices(1);
    page.fire();
    EXPECT_FALSE(isFiring());
    page.set_isLongFire(true);
    EXPECT_FALSE(isFiring() || page.get_isLongFire());
    laser->update_isActive(true);
    EXPECT_FALSE(isFiring());
    page.fire();
    EXPECT_TRUE(isFiring());

    page.set_isActive(false);
    page.fire();
    page.set_isActive(true);
    EXPECT_FALSE(isFiring()) << "a hotkey on another page";
}

TEST_F(BalloonPage, MovesTheAimWithTheArrowKeys)
{
    const auto expectAim = [this](float x, float y) {
        const CCPoint place = aim();
        EXPECT_NEAR(place.x, x, 1e-5);
        EXPECT_NEAR(place.y, y, 1e-5);
    };
    EXPECT_TRUE(key(QEvent::KeyPress, Qt::Key_Right));
    expectAim(0.01f, 0);
    key(QEvent::KeyPress, Qt::Key_Right, true);
    expectAim(0.05f, 0);
    key(QEvent::KeyPress, Qt::Key_Up);
    expectAim(0.06f, 0.01f);
    key(QEvent::KeyRelease, Qt::Key_Up);

    // A release that never came.
    page.set_isActive(false);
    page.set_isActive(true);
    key(QEvent::KeyPress, Qt::Key_Down);
    expectAim(0.06f, 0);
    EXPECT_FALSE(key(QEvent::KeyPress, Qt::Key_Space));

    page.set_isMouseControl(true);
    emit page.handleTargetingMotion(0.5, 0.5);
    key(QEvent::KeyPress, Qt::Key_Down);
    expectAim(0.5f, 0.5f);
}

TEST_F(BalloonPage, SteersEquallyFastWithAnyNumberOfMarks)
{
    page.set_shootMode(zqBalloonPopperVisualizer::Target);
    for (int marks : {0, 5, 200}) {
        while (page.get_targetMarksSize() < marks)
            mark(0, 0.5f);
        page.set_isMouseControl(true);
        emit page.handleTargetingMotion(-1, 0);
        page.set_isMouseControl(false);
        emit page.handleTargetingMotion(0.5, 0);
        for (size_t samples = 0; samples < 15000;) {
            const size_t length = frame().points.size();
            EXPECT_LE(length, 1200u) << "the aim would flicker";
            samples += length;
        }
        emit page.stopTargetingMotion();
        EXPECT_NEAR(aim().x, -0.5f, 0.05f) << marks;
    }
}

TEST_F(BalloonPage, ShowsEveryMark)
{
    page.set_shootMode(zqBalloonPopperVisualizer::Target);
    for (int type = 0; type < page.markTypes().size(); ++type) {
        page.set_markType(type);
        for (int i = 0; i < 40; ++i)
            mark(float(i % 8) / 5 - 0.7f, float(i / 8) / 5 + 0.1f);
        emit page.handleTargetingMotion(0, -0.5);
        std::set<std::pair<int, int>> seen;
        for (int i = 0; i < 10; ++i)
            for (const zqVertex& point : frame().points)
                if (!point.isBlank() && point.y() > 0)
                    seen.insert({std::lround(point.x() * 5 + 3.5f), std::lround(point.y() * 5 - 0.5f)});
        EXPECT_EQ(seen.size(), 40u) << type;
        key(QEvent::KeyPress, Qt::Key_Backspace);
        EXPECT_EQ(page.get_targetMarksSize(), 39);
        page.removeAllMarks();
    }
}

TEST_F(BalloonPage, KeepsOnlyTheMouseControl)
{
    page.set_isMouseControl(true);
    page.set_reticleType(2);
    zqBalloonPopper next(nullptr);
    EXPECT_TRUE(next.get_isMouseControl());
    EXPECT_EQ(next.get_reticleType(), 0);
    next.set_isActive(true);
    emit next.handleTargetingMotion(0.25, 0);
    next.set_reticleType(zqBalloonPopperVisualizer::Dot);
    EXPECT_EQ(frame().points.back().x(), 0.25f);
    next.set_isActive(false);
}

TEST_F(BalloonPage, WarnsAsLongAsTheSoundLasts)
{
    // 44,100 mono samples of two bytes a second.
    const qint64 size = QFileInfo(zqTools::resourceDir() + "/sound/bpwarning.wav").size();
    EXPECT_NEAR(double(size) / 88200, 2, 0.3);
    for (const char* name : {"bpshoot", "bplocked"})
        EXPECT_TRUE(QFileInfo::exists(zqTools::resourceDir() + "/sound/" + name + ".wav"));
}
