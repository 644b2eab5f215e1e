#include "../support/StagedEngine.h"
#include "zqLaserRacerVisualizer.h"

#include <gtest/gtest.h>

class RacerEngine : public StagedEngine<zqLaserRacerVisualizer>
{
public:
    using zqLaserRacerVisualizer::Countdown;
    using zqLaserRacerVisualizer::Intro;
    using zqLaserRacerVisualizer::m_match;
    using zqLaserRacerVisualizer::Menu;
    using zqLaserRacerVisualizer::Preview;
    using zqLaserRacerVisualizer::Racing;
    using zqLaserRacerVisualizer::Tables;
    using zqLaserRacerVisualizer::Title;

    RacerEngine()
    {
        togglePlay();
        play(0.5);
        EXPECT_EQ(m_match.stage, Title);
        play(0.7);
    }

    void tap(Qt::Key key)
    {
        press(key);
        play(0.3);
    }
    void playUntil(Stage stage)
    {
        for (int i = 0; i < 4000 && m_match.stage != stage; ++i)
            play(0.1);
    }
};

TEST(Track, WallsLeaveTheRoadFree)
{
    for (const float difficulty : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
        for (int i = 0; i < 5; ++i) {
            const zqLaserRacerTrack track(difficulty);
            float nearest = 100;
            for (const auto* edge : {&track.leftEdge(), &track.rightEdge()})
                for (const auto& point : *edge)
                    for (int place = 0; place < zqLaserRacerTrack::Places; ++place)
                        nearest = std::min(nearest, track.pos(place).distance(point.position));
            EXPECT_GT(nearest, 0.48f) << "difficulty " << difficulty;
            EXPECT_GT(track.length(), 30);
        }
}

TEST(Race, EndsWithoutAPlayerWhoStops)
{
    zqRace race(0.5f);
    int steps = 0;
    for (; !race.isOver() && steps < 100000; ++steps)
        race.step({});
    EXPECT_LT(steps, 400 * 30);
    const auto results = race.results();
    EXPECT_EQ(results[0].placing, 3);
    EXPECT_EQ(results[0].seconds, 0);
    int places = 0;
    for (const auto& result : results)
        places |= 1 << result.placing;
    EXPECT_EQ(places, 15) << "each place once";
}

TEST(Race, DrivingBackOverTheLineIsNoLap)
{
    zqRace race(0);
    for (int i = 0; i < 60; ++i)
        race.step({0, 0, 1});
    for (int i = 0; i < 120; ++i)
        race.step({0, 1, 0});
    EXPECT_EQ(race.lap(), 1);
}

TEST(LaserRacer, ARaceWaitsUnderTheMenu)
{
    RacerEngine game;
    game.tap(Qt::Key_Return);
    EXPECT_EQ(game.m_match.stage, game.Intro);
    game.playUntil(game.Countdown);
    game.play(2);
    game.tap(Qt::Key_Backspace);
    EXPECT_EQ(game.m_match.stage, game.Menu);
    game.tap(Qt::Key_Return);
    EXPECT_EQ(game.m_match.stage, game.Countdown);
    game.play(0.9);
    EXPECT_EQ(game.m_match.stage, game.Racing) << "the countdown goes on where it stopped";
    game.playUntil(game.Racing);
    game.press(Qt::Key_Up, 1);
    const zqVec2 place = game.m_match.race->car(0).position();
    game.tap(Qt::Key_Escape);
    game.play(2);
    EXPECT_EQ(game.m_match.race->car(0).position().distance(place) < 0.2f, true);
    game.tap(Qt::Key_Backspace);
    EXPECT_EQ(game.m_match.stage, game.Racing);
}

TEST(LaserRacer, APauseKeepsTheRace)
{
    RacerEngine game;
    game.tap(Qt::Key_Return);
    game.playUntil(game.Racing);
    const zqRace* race = game.m_match.race.get();
    game.togglePlay();
    game.play(1);
    game.togglePlay();
    game.play(1);
    EXPECT_EQ(game.m_match.race.get(), race);
    EXPECT_EQ(game.m_match.stage, game.Racing);
    EXPECT_FALSE(game.isInPlay()) << "3, 2, 1";
    game.getReady();
    game.tap(Qt::Key_Backspace);
    game.togglePlay();
    game.play(1);
    game.togglePlay();
    EXPECT_TRUE(game.isInPlay()) << "nothing threatens in the menu";
}

TEST(LaserRacer, BothKeysDriveForwardsAgainstTheBrake)
{
    const auto wayAfter = [](std::initializer_list<Qt::Key> keys) {
        RacerEngine game;
        game.tap(Qt::Key_Return);
        game.playUntil(game.Racing);
        const zqVec2 start = game.m_match.race->car(0).position();
        for (const Qt::Key key : keys)
            game.pressKey(key, true);
        game.play(1);
        return game.m_match.race->car(0).position().distance(start);
    };
    const float way = wayAfter({Qt::Key_Up});
    EXPECT_NEAR(wayAfter({Qt::Key_Up, Qt::Key_Down}), way / 2, 0.1f * way);
}

TEST(LaserRacer, ATournamentHasFourRacesAndAVerdict)
{
    RacerEngine game;
    game.tap(Qt::Key_Down);
    game.tap(Qt::Key_Return);
    for (size_t race = 1; race <= 4; ++race) {
        game.playUntil(game.Racing);
        game.playUntil(game.Tables);
        ASSERT_EQ(game.m_match.results.size(), race);
        int seconds = 0;
        for (; game.m_match.stage == game.Tables; ++seconds) {
            game.press(Qt::Key_Return);
            game.play(1);
        }
        EXPECT_NEAR(seconds, race < 4 ? 15 : 20, 1) << "Enter turns no page";
        EXPECT_EQ(game.m_match.stage, race < 4 ? game.Preview : game.Menu);
    }
    EXPECT_FALSE(game.m_match.race);
}
