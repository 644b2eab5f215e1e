#include "../support/StagedEngine.h"
#include "zqStarShipVisualizer.h"

#include <gtest/gtest.h>

class StarShipEngine : public StagedEngine<zqStarShipVisualizer>
{
public:
    using zqStarShipVisualizer::LapSteps;
    using zqStarShipVisualizer::m_match;

    StarShipEngine()
    {
        togglePlay();
        getReady();
    }
    void playInPeace(double seconds)
    {
        for (; seconds > 0; seconds -= 0.1) {
            m_match.raiders.clear();
            play(0.1);
        }
    }
};

TEST(StarShip, AShipJoinsAfterTenSecondsAndRepeatsThemWithoutALeap)
{
    StarShipEngine game;
    game.moveX(1);
    game.moveRightY(-1);
    game.playInPeace(5);
    EXPECT_TRUE(game.m_match.fleet.empty());
    game.moveX(0);
    game.moveRightY(0);
    game.playInPeace(5.5);
    ASSERT_EQ(game.m_match.fleet.size(), 1u);

    const auto& lap = game.m_match.fleet[0];
    int shots = 0;
    for (size_t i = 0; i < lap.size(); ++i) {
        EXPECT_LT(lap[i].position.distance(lap[(i + 1) % lap.size()].position), 0.07f) << "at " << i;
        shots += lap[i].fires;
    }
    EXPECT_GT(shots, 10);
    EXPECT_FALSE(game.m_match.shots.empty()) << "the player rests, the fleet fires";
    EXPECT_LT(game.m_match.shots[0].velocity.y, -0.05f);
}

TEST(StarShip, TheFleetOutlivesAShipAndTheThirdLossEndsTheMatch)
{
    StarShipEngine game;
    game.m_match.fleet.resize(2);
    for (int lives = 2; lives >= 0; --lives) {
        game.getReady();
        game.m_match.raiders = {{game.m_match.ship.position, {}}};
        game.play(0.1);
        EXPECT_EQ(game.m_match.lives, lives);
        EXPECT_EQ(game.m_match.fleet.size(), 2u);
    }
    EXPECT_EQ(game.caption(), "GAME OVER 0");
}
