#include "../support/Stage.h"
#include "FakeTime.h"
#include "clockTable.h"
#include "zqClockVisualizer.h"
#include "zqCountdownVisualizer.h"
#include "zqDayTime.h"
#include "zqStopwatchVisualizer.h"
#include "zqSvgFontManager.h"

#include <gtest/gtest.h>

#include <set>

static qint64 msOf(int hour, int minute, int second, int ms)
{
    return zqDayTime{hour, minute, second, ms}.toMs();
}

TEST(DayTime, HasNoLastDay)
{
    constexpr qint64 Day = 86400000;
    for (const qint64 days : {0, 1, 30, 10000})
        EXPECT_EQ(zqDayTime::fromMs(days * Day + msOf(1, 2, 3, 4)).toMs(), msOf(1, 2, 3, 4)) << days;
    EXPECT_EQ(zqDayTime::fromMs(-1).toMs(), Day - 1);
}

/// As "9>0" for a nine that melts with a zero.
static std::string melting(const zqDayTime& time, bool is24, zqMelting with = WithNextSecond)
{
    std::string text;
    for (const zqTimeDigit& digit : digitsAt(time, is24, with)) {
        text += std::to_string(digit.value);
        if (digit.likeness > 0)
            text += ">" + std::to_string(digit.other);
    }
    return text;
}

TEST(DayTime, MeltsTheDigitsThatChangeNext)
{
    EXPECT_EQ(melting({9, 59, 59, 500}, true), "0>19>05>09>05>09>050");
    EXPECT_EQ(melting({10, 0, 0, 0}, true), "10000000");
    EXPECT_EQ(melting({23, 59, 59, 500}, true), "2>03>05>09>05>09>050");
    EXPECT_EQ(melting({12, 59, 59, 500}, false), "1>02>15>09>05>09>050");
    EXPECT_EQ(melting({0, 30, 0, 0}, false), "12300000");
    EXPECT_EQ(melting({13, 5, 58, 990}, false),
        "01055"
        "8>9"
        "99");
    EXPECT_EQ(melting({0, 0, 5, 990}, true, NoMelting), "00000599") << "a stopped watch shows what it says";
}

TEST(DayTime, ReadsNoSecondTooEarlyOnAStopwatch)
{
    EXPECT_EQ(melting({0, 2, 40, 250}, true, WithLastSecond), "00024>30>925");
    EXPECT_EQ(melting({0, 0, 0, 250}, true, WithLastSecond), "00000025");
    const auto likenessAt = [](int ms) {
        return digitsAt({0, 2, 36, ms}, true, WithLastSecond)[SecondOnes].likeness;
    };
    EXPECT_FLOAT_EQ(likenessAt(0), 1) << "it changes from here on";
    EXPECT_NEAR(likenessAt(960), 0, 0.05f);
}

/// A hand brings light to where it points: half a turn later that place is darker.
TEST(Clocks, PointToTheTime)
{
    const zqSvgFontManager fonts{RESOURCES_DIR};
    const QStringList withoutHands{"Bezier", "Chinese", "Digital", "Mixed"};
    FakeTime time;
    Stage stage;
    const auto lightTowards = [&](float hour, qint64 ms) {
        const float angle = 2 * float(M_PI) * hour / 12;
        time.ms = ms;
        int points = 0;
        for (const zqVertex& point : stage.nextFrame()) {
            const float along = point.x() * std::sin(angle) + point.y() * std::cos(angle);
            const float aside = point.x() * std::cos(angle) - point.y() * std::sin(angle);
            points += !point.isBlank() && along > 0.29f && std::fabs(aside) < 0.3f * along;
        }
        return points;
    };
    for (zqClockVisualizer* clock : createClocks()) {
        const std::string name = clock->visualizerName().toStdString();
        stage.show(std::unique_ptr<zqVisualizer>(clock));
        if (withoutHands.contains(clock->visualizerName()))
            continue;
        for (const int hour : {1, 14, 22}) {
            const struct
            {
                float place;
                qint64 time;
                qint64 halfTurn;
            } hands[] = {{float(hour) + 0.33f, msOf(hour, 20, 0, 0), msOf(6, 0, 0, 0)},
                {4, msOf(hour, 20, 0, 0), msOf(0, 30, 0, 0)}, {10, msOf(hour, 20, 50, 0), msOf(0, 0, 30, 0)}};
            for (const auto& hand : hands)
                EXPECT_GT(lightTowards(hand.place, hand.time), lightTowards(hand.place, hand.time + hand.halfTurn))
                    << name << " at " << hour << ", the hand at " << hand.place;
        }
    }
}

TEST(Stopwatch, LeavesPausesOut)
{
    FakeTime time;
    zqStopwatchVisualizer watch;
    watch.startTimer();
    time.ms += 3000;
    watch.stopTimer();
    time.ms += 7000;
    watch.startTimer();
    time.ms += 2000;
    EXPECT_EQ(watch.getTime().toMs(), 5000);
    time.ms += 30 * 86400000LL;
    EXPECT_EQ(watch.getTime().toMs(), 5000) << "a month later";
    watch.reset();
    time.ms += 1000;
    EXPECT_EQ(watch.getTime().toMs(), 0);
}

TEST(Stopwatch, ChangesWithEachOfItsUnits)
{
    const zqSvgFontManager fonts{RESOURCES_DIR};
    FakeTime time;
    Stage stage;
    stage.show<zqStopwatchVisualizer>().startTimer();
    stage.nextFrame(); // differs by where the beam comes from
    for (const int unit : {3600000, 60000, 1000, 10}) {
        const zqVertexFrame before = stage.nextFrame();
        time.ms += unit;
        const zqVertexFrame& after = stage.nextFrame();
        EXPECT_FALSE(std::equal(before.begin(), before.end(), after.begin(), after.end(),
            [](const zqVertex& a, const zqVertex& b) { return a.x() == b.x() && a.y() == b.y(); }))
            << unit;
    }
}

TEST(Stopwatch, ShowsTheWholeRainbowAtOnce)
{
    const zqSvgFontManager fonts{RESOURCES_DIR};
    Stage stage;
    stage.show<zqStopwatchVisualizer>().setColorMode(zqBezierCurveDrawer::Rainbow);
    stage.nextFrame();
    std::set<int> sixths; // of the colour wheel
    for (const zqVertex& point : stage.nextFrame())
        if (!point.isBlank())
            sixths.insert((point.r() > point.g()) + 2 * (point.g() > point.b()) + 4 * (point.b() > point.r()));
    EXPECT_GE(sixths.size(), 4u);
}

struct Countdown : testing::Test
{
    Countdown()
    {
        QObject::connect(&countdown, &zqCountdownVisualizer::finished, [this] { ++ends; });
        countdown.setTime({0, 0, 5});
    }
    qint64 shown() const { return countdown.getTime().toMs(); }

    FakeTime time;
    zqCountdownVisualizer countdown;
    int ends = 0;
};

TEST_F(Countdown, EndsOnceAndIsReadyAgain)
{
    countdown.startTimer();
    EXPECT_EQ(shown(), 5000);
    time.ms += 4999;
    countdown.endInTime();
    EXPECT_EQ(shown(), 1);
    EXPECT_EQ(ends, 0);
    time.ms += 2;
    EXPECT_EQ(shown(), 0);
    EXPECT_EQ(ends, 0) << "looking at it ends nothing";
    countdown.endInTime();
    countdown.endInTime();
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(shown(), 5000);
    time.ms += 1000;
    EXPECT_EQ(shown(), 5000) << "it stands still";
}

TEST_F(Countdown, ArmsItsEndAnewWithEveryChange)
{
    const auto* end = countdown.findChild<QTimer*>();
    const auto armedFor = [end] {
        return end->isActive() ? end->interval() : -1;
    };
    EXPECT_EQ(armedFor(), -1);
    countdown.startTimer();
    EXPECT_EQ(armedFor(), 1000) << "it rests while the machine sleeps, and would ring late";
    time.ms += 200;
    countdown.setTime({0, 0, 0, 900});
    EXPECT_EQ(armedFor(), 700);
    countdown.stopTimer();
    EXPECT_EQ(armedFor(), -1);
    time.ms += 9000;
    countdown.startTimer();
    EXPECT_EQ(armedFor(), 700);
    countdown.reset();
    EXPECT_EQ(armedFor(), -1);
    EXPECT_EQ(shown(), 900);
}

TEST_F(Countdown, EndsInAPauseWhenTheNewTimeIsOverAlready)
{
    countdown.startTimer();
    time.ms += 4000;
    countdown.stopTimer();
    countdown.setTime({0, 0, 4});
    EXPECT_EQ(ends, 0);
    countdown.setTime({0, 0, 3});
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(shown(), 3000);
    countdown.startTimer();
    EXPECT_EQ(shown(), 3000);
}
