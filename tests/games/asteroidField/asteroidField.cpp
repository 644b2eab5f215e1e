#include "../support/StagedEngine.h"
#include "zqAsteroidFieldVisualizer.h"

#include <gtest/gtest.h>

using Asteroid = zqAsteroidFieldAsteroid;
using Ship = zqAsteroidFieldShip;

class AsteroidFieldEngine : public StagedEngine<zqAsteroidFieldVisualizer>
{
public:
    using zqAsteroidFieldVisualizer::m_match;
    using zqAsteroidFieldVisualizer::takePowerUp;

    AsteroidFieldEngine()
    {
        togglePlay();
        getReady();
        play(1.4);
    }

    /// One rock that stands still, and nothing else.
    Asteroid& leaveOne(Asteroid::Size size, const zqVec2& place)
    {
        m_match.asteroids = {Asteroid(size)};
        m_match.asteroids[0].position = place;
        m_match.asteroids[0].velocity = {};
        return m_match.asteroids[0];
    }

    /// A shot into each rock.
    void shootAll()
    {
        for (const Asteroid& asteroid : m_match.asteroids)
            m_match.shots.push_back({asteroid.position, {}});
        play(0.03);
    }

    bool isAlive() const { return m_match.ship.stage == Ship::Alive; }
};

TEST(AsteroidField, WaitsForTheShipToArrive)
{
    AsteroidFieldEngine game;
    EXPECT_TRUE(game.isAlive());
    game.reset();
    const zqVec2 place = game.m_match.asteroids[0].position;
    game.togglePlay();
    game.play(2.1);
    EXPECT_FALSE(game.isAlive());
    EXPECT_EQ(game.m_match.asteroids[0].position.x, place.x);
    game.togglePlay();
    game.play(1);
    game.togglePlay();
    game.getReady();
    game.play(0.5);
    EXPECT_TRUE(game.isAlive()) << "also after a pause";
    EXPECT_NE(game.m_match.asteroids[0].position.x, place.x);
}

TEST(AsteroidField, ARockGives520PointsUntilNothingIsLeft)
{
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Large, {0.6f, 0.6f});
    for (const size_t pieces : {2u, 4u, 0u}) {
        game.shootAll();
        EXPECT_EQ(game.m_match.asteroids.size(), pieces);
        // Apart, so that each shot finds its own.
        for (size_t i = 0; i < game.m_match.asteroids.size(); ++i)
            game.m_match.asteroids[i].position = {0.8f - 0.4f * float(i), 0.7f};
    }
    EXPECT_EQ(game.m_match.score, 520);
}

TEST(AsteroidField, ShowsTheScoreWhileTheShipArrivesInAClearedField)
{
    AsteroidFieldEngine game;
    game.m_match.score = 520;
    game.m_match.asteroids.clear();
    game.play(0.6);
    ASSERT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.caption(), "520");
    game.play(1.2);
    EXPECT_EQ(game.caption(), "");
}

TEST(AsteroidField, GoesOnWhileTheShipFires)
{
    AsteroidFieldEngine game;
    game.m_match.asteroids.clear();
    game.pressKey(Qt::Key_Space, true);
    game.play(1);
    EXPECT_EQ(game.m_match.level, 2);
    EXPECT_EQ(game.m_match.asteroids.size(), 5u);
}

TEST(AsteroidField, TurnsToTheSideOfTheKey)
{
    AsteroidFieldEngine game;
    const float before = game.m_match.ship.angle;
    game.press(Qt::Key_Left, 0.1);
    EXPECT_GT(game.m_match.ship.angle, before) << "counter-clockwise";
}

TEST(AsteroidField, JumpsOnceWhileItArrivesOrFlies)
{
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Small, {0, 0});
    game.play(0.05);
    ASSERT_EQ(game.m_match.ship.stage, Ship::Exploding);
    game.press(Qt::Key_X, 0.1);
    EXPECT_EQ(game.m_match.ship.stage, Ship::Exploding);
    game.leaveOne(Asteroid::Small, {-0.9f, -0.9f});
    game.play(3);
    ASSERT_TRUE(game.isAlive());
    for (const int stage : {Ship::Arriving, Ship::Alive}) {
        game.press(Qt::Key_X, 0.1);
        EXPECT_EQ(game.m_match.ship.stage, stage);
        game.leaveOne(Asteroid::Small, -game.m_match.ship.position);
        game.play(1.4);
    }

    game.reset();
    game.togglePlay();
    game.getReady();
    game.play(0.5);
    for (int press = 0; press < 2; ++press) {
        const zqVec2 before = game.m_match.ship.position;
        game.press(Qt::Key_X, 0.1);
        EXPECT_EQ(game.m_match.ship.stage, Ship::Arriving);
        EXPECT_EQ(game.m_match.ship.position == before, press == 1) << "it arrives elsewhere, once";
    }
}

TEST(AsteroidField, AShipComesBackWhereNoRockComes)
{
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Large, {0, 0});
    game.play(0.05);
    game.leaveOne(Asteroid::Large, {0, 0});
    game.play(3);
    EXPECT_EQ(game.m_match.ship.stage, Ship::Exploding) << "it waits for the centre";
    game.play(2);
    EXPECT_TRUE(game.isAlive()) << "but not for ever";
    EXPECT_GT(game.m_match.ship.position.magnitude(), 0.2f);
}

TEST(AsteroidField, EachPowerUpHasItsOwnTime)
{
    using PowerUp = zqAsteroidFieldVisualizer::PowerUp;
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Large, {0, 0});
    game.takePowerUp(PowerUp::Shield);
    game.play(7.8);
    EXPECT_EQ(game.m_match.powerUp, PowerUp::Shield);
    EXPECT_TRUE(game.isAlive()) << "inside a rock";
    game.leaveOne(Asteroid::Small, {-0.9f, 0.9f});
    game.takePowerUp(PowerUp::Laser);
    game.play(2);
    game.press(Qt::Key_Space, 2.8);
    EXPECT_EQ(game.m_match.powerUp, PowerUp::Laser) << "only firing uses it up";
    game.press(Qt::Key_Space, 0.4);
    EXPECT_EQ(game.m_match.powerUp, PowerUp::None);
    EXPECT_FALSE(game.m_match.isLaserOn);
}

TEST(AsteroidField, RocksShrinkToTheNextSize)
{
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Large, {0.6f, 0.6f});
    game.takePowerUp(zqAsteroidFieldVisualizer::PowerUp::Shrinker);
    game.play(1);
    ASSERT_EQ(game.m_match.asteroids.size(), 1u);
    EXPECT_EQ(game.m_match.asteroids[0].size, Asteroid::Medium);
    game.shootAll();
    EXPECT_EQ(game.m_match.score, 50);
    game.takePowerUp(zqAsteroidFieldVisualizer::PowerUp::Shrinker);
    game.play(0.5);
    EXPECT_EQ(game.m_match.level, 2) << "nothing was left";
}

TEST(AsteroidField, SaucersFireBursts)
{
    AsteroidFieldEngine game;
    game.leaveOne(Asteroid::Small, {0.9f, -0.9f});
    game.m_match.untilUfo = 1;
    game.play(0.05);
    ASSERT_TRUE(game.m_match.ufo.isActive);
    game.m_match.ufo.position = {-0.5f, 0.5f};
    game.m_match.ufo.untilFire = 1;
    game.play(0.15);
    EXPECT_GE(game.m_match.ufoShots.size(), 2u);
    EXPECT_FALSE(game.m_match.ufo.isFiring);
}
