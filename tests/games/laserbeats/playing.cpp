#include "../support/StagedEngine.h"
#include "zqHeardTrack.h"
#include "zqLaserbeatsVisualizer.h"

#include <QCoreApplication>
#include <gtest/gtest.h>

using Notes = zqLaserbeatsNotes;

/// Plays notes of the test's own; the song is where the test puts it.
class LaserbeatsEngine : public StagedEngine<zqLaserbeatsVisualizer>
{
public:
    using zqLaserbeatsVisualizer::m_match;
    using zqLaserbeatsVisualizer::song;

    explicit LaserbeatsEngine(const std::vector<Point>& points, int index = 0)
    {
        zqHeardTrack::playSilently([] { return s_now; });
        setLevelIndex(index);
        togglePlay();
        m_match.points = points;
    }

    void moveTo(float beat)
    {
        s_now += double((beat - m_beat) * song().timePerBeat());
        m_beat = beat;
    }
    void tapAt(float beat, Notes::TYPE type)
    {
        moveTo(beat);
        if (type == Notes::BRICK) {
            onPressedSpace(true);
            onPressedSpace(false);
        } else {
            onPressedArrow(type);
        }
    }
    const Point& point(size_t index) const { return m_match.points[index]; }

private:
    static inline double s_now = 1000; ///< seconds
    float m_beat = 0;
};

static constexpr unsigned Green = 0x00FF00, Yellow = 0xFFFF00, Red = 0xFF0000, White = 0xFFFFFF;

TEST(Laserbeats, JudgesAPressByItsDistanceFromTheBeat)
{
    struct Case
    {
        int song;
        float distance; ///< from the aim, in the picture
        Notes::TYPE key;
        unsigned color;
    };
    for (const Case& c :
        {Case{0, 0, Notes::BRICK, Green}, {0, 0.07f, Notes::BRICK, Green}, {0, -0.14f, Notes::BRICK, Yellow},
            {0, 0.16f, Notes::BRICK, Red}, {0, 0.31f, Notes::BRICK, White}, {0, 0, Notes::ARROW_UP, Red}}) {
        LaserbeatsEngine game({{Notes::BRICK, 10, 10, 0}}, c.song);
        game.tapAt(10 - c.distance / game.song().speed, c.key);
        EXPECT_EQ(game.point(0).color, c.color) << c.distance;
        EXPECT_EQ(game.m_match.score, c.color == Green || c.color == Yellow ? 100 : 0);
    }
}

TEST(Laserbeats, BreaksAComboByAMissButNotByANoteThatPasses)
{
    std::vector<zqLaserbeatsTrackPoint> points;
    for (int beat = 1; beat <= 10; ++beat)
        points.push_back({Notes::ARROW_UP, float(beat), float(beat), 0});
    LaserbeatsEngine game(points);
    for (const int beat : {1, 2, 4, 5})
        game.tapAt(float(beat), Notes::ARROW_UP);
    game.tapAt(5.05f, Notes::ARROW_UP);
    EXPECT_EQ(game.m_match.combo, 4) << "a note counts once, and a second press of it doesn't matter";
    EXPECT_EQ(game.caption(), "x4");
    game.tapAt(6, Notes::ARROW_DOWN);
    EXPECT_EQ(game.m_match.combo, 0);
    EXPECT_EQ(game.m_match.score, 400);
}

TEST(Laserbeats, TakesAPressForTheNoteThatIsMeant)
{
    constexpr int Fast = 5;
    LaserbeatsEngine game(
        {{Notes::ARROW_UP, 10, 10, 0}, {Notes::BRICK, 10.1f, 10.1f, 0}, {Notes::BAR, 10.3f, 12, 0}}, Fast);
    game.tapAt(10, Notes::BRICK);
    EXPECT_EQ(game.point(1).color, Green) << "not the arrow, which is nearer, nor the bar, which comes later";
    EXPECT_FALSE(game.point(0).wasHit || game.point(2).wasHit);
    game.moveTo(10.25f);
    game.onPressedSpace(true);
    EXPECT_TRUE(game.point(2).wasHit);

    LaserbeatsEngine wrong({{Notes::ARROW_UP, 10, 10, 0}, {Notes::ARROW_UP, 10.4f, 10.4f, 0}}, Fast);
    wrong.tapAt(10.4f, Notes::ARROW_DOWN);
    EXPECT_EQ(wrong.point(0).color, Red) << "the first one in reach";
    wrong.tapAt(10.41f, Notes::ARROW_DOWN);
    EXPECT_EQ(wrong.point(1).color, White) << "that one was hit already";
}

TEST(Laserbeats, PaysForABarAsLongAsItIsHeld)
{
    struct Case
    {
        float until; ///< beat
        unsigned color;
        const char* text;
    };
    for (const Case& c : {Case{10.5f, Red, "Bad"}, {12, Yellow, "Ok"}, {13.5f, Green, "Perfect!"}}) {
        LaserbeatsEngine game({{Notes::BRICK, 9.8f, 9.8f, 0}, {Notes::BAR, 10, 14, 0}});
        game.moveTo(9.95f);
        game.onPressedSpace(true);
        EXPECT_EQ(game.point(0).color, White) << "the press was the bar's";
        game.moveTo(10);
        game.play(1);
        EXPECT_EQ(game.m_match.score, 60);
        game.togglePlay();
        game.onPressedSpace(false);
        game.togglePlay();
        game.moveTo(20); // the song waits, too
        game.moveTo(10);
        game.getReady();
        game.play(0.03);
        QCoreApplication::processEvents();
        game.onPressedSpace(true);
        game.moveTo(c.until);
        game.onPressedSpace(false);
        EXPECT_EQ(game.point(1).color, c.color);
        EXPECT_EQ(game.caption(), c.text);
        const int score = game.m_match.score;
        game.onPressedSpace(true);
        game.play(0.2);
        EXPECT_EQ(game.m_match.score, score) << "it was let go";
    }
}

TEST(Laserbeats, EndsWithTheSongAndStartsAnew)
{
    LaserbeatsEngine game({{Notes::BRICK, 10, 10, 0}});
    game.tapAt(10, Notes::BRICK);
    game.moveTo(190.5f / game.song().timePerBeat());
    game.play(0.1);
    EXPECT_EQ(game.caption(), "Score: 100");
    game.togglePlay();
    game.play(0.1);
    EXPECT_TRUE(game.isInPlay());
    EXPECT_EQ(game.m_match.score, 0);

    game.setLevelIndex(1);
    EXPECT_TRUE(game.isInPlay()) << "the next song starts at once";
    game.setLevelIndex(1000);
    EXPECT_STREQ(game.song().title, "Last Rampart");
}

TEST(Laserbeats, WritesDownWhatIsTappedAlong)
{
    static QStringList lines;
    LaserbeatsEngine game({});
    qInstallMessageHandler([](QtMsgType, const QMessageLogContext&, const QString& text) { lines << text; });
    const auto tap = [&](Qt::Key key, float from, float to) {
        game.moveTo(from);
        game.onPressedRecordKey(key, true);
        game.moveTo(to);
        game.onPressedRecordKey(key, false);
    };
    tap(Qt::Key_2, 16.03f, 16.1f);
    tap(Qt::Key_1, 16.526f, 16.6f);
    tap(Qt::Key_0, 17, 18.26f);
    tap(Qt::Key_6, 19, 19);
    qInstallMessageHandler(nullptr);
    EXPECT_EQ(lines,
        QStringList({R"(Recorded beats:  "1,16;")", R"(Recorded beats:  "1,16;2,16.5;")",
            R"(Recorded hold beats:  "17,18.25;")", R"(Recorded vertical positions:  "19,-0.5;")"}));
}
