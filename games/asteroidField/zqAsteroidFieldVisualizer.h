#pragma once

#include "zqArcadeEngine.h"
#include "zqAsteroidFieldBodies.h"

#include <optional>

/// Rules and picture of "Zurazizuv". It never ends: a ship that was hit comes back, and every level follows the last.
class zqAsteroidFieldVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    enum class PowerUp
    {
        None,
        Shield, ///< nothing destroys the ship
        DoubleShot,
        Laser, ///< a beam, as long as the ship fires
        Immobilizer, ///< what splits hardly moves on
        TimeStop, ///< the rocks stand still
        Shrinker, ///< every rock becomes a size smaller
        SmartBomb ///< hits every rock, and what comes of it
    };

    zqAsteroidFieldVisualizer();

protected:
    struct Shot
    {
        zqVec2 position;
        zqVec2 velocity; ///< a step
        int steps = 0; ///< flown
        bool dead = false;
    };
    struct Item
    {
        PowerUp powerUp;
        zqVec2 position;
        zqVec2 velocity; ///< a step
    };
    /// Times are steps.
    struct Match
    {
        int score = 0;
        int level = 0;
        bool isOpening = false; ///< all else waits until the ship is there
        bool canJump = false;
        zqAsteroidFieldShip ship;
        std::vector<zqAsteroidFieldAsteroid> asteroids;
        std::vector<Shot> shots;
        zqAsteroidFieldUFO ufo;
        int untilUfo = 0;
        std::vector<Shot> ufoShots;
        std::vector<Shot> sparks;
        std::optional<Item> item;
        int untilItem = 200;
        PowerUp powerUp = PowerUp::None;
        int powerSteps = 0; ///< left of a shield, a stop of time or a laser
        bool isLaserOn = false;
        int untilBeat = 0;
        bool isHighBeat = false;
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePause() override { m_soundEffects.stopAll(); }
    QString scoreText() const override;

    void nextLevel();
    void takePowerUp(PowerUp powerUp);

    Match m_match;

private:
    enum Sound
    {
        IntroSound,
        ArrivalSound,
        ShrinkerSound,
        ImmobilizerSound,
        TimeStopSound,
        LargeExplosionSound,
        MediumExplosionSound,
        SmallExplosionSound,
        ShotSound,
        LaserSound,
        ThrustSound,
        LowBeatSound,
        HighBeatSound,
        LargeUfoSound,
        SmallUfoSound
    };

    void arrive(const zqVec2& place);
    void jump(const zqVec2& place);
    bool isFree(const zqVec2& place) const;
    void beat();
    void steerShip();
    void fire();
    void moveShots(std::vector<Shot>& shots);
    void moveSparks();
    void moveAsteroids();
    void moveUfo();
    void fireUfo();
    void moveItem();
    void dropItem();
    void sendItem();
    void returnShip();
    bool hasClock() const;
    void endPowerUp();

    void hitAsteroids();
    bool isHit(const zqAsteroidFieldAsteroid& asteroid);
    void hitAsteroid(size_t index, bool isScored, bool isLoud);
    void hitUfo();
    void hitShip();
    void destroyShip();
    void destroyUfo();
    void explode(const zqVec2& place);
    bool isLaserOn(const zqVec2& place, float radius) const;

    float difficulty() const { return float(std::min(m_match.level, 7) - 1); }
    void drawAsteroids();
    void drawShots();
    void drawShip();
    void drawArrival();
    void drawWreck();
    void drawPowerUp();

    zqVectorImages m_images;
    float m_seconds = 0; ///< of what flickers
};
