#pragma once

#include "zqArcadeEngine.h"
#include "zqStarField.h"
#include "zqThrustArenaEnemies.h"
#include "zqThrustShip.h"

/// Rules and picture of "Zivave Deder". What comes next depends on the kills alone.
class zqThrustArenaVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqThrustArenaVisualizer();

protected:
    using Enemy = std::unique_ptr<zqThrustArenaEnemy>;
    struct Match
    {
        int score = 0;
        int lives = 3;
        int kills = 0;
        int steps = 0;
        int safeUntil = 0; ///< steps
        int untilShot = 0; ///< steps, of the ship
        zqThrustShip ship;
        zqVec2 place; ///< of its middle
        zqVec2 middle; ///< of the arena
        zqThrustArenaBullets bullets;
        std::vector<Enemy> enemies;
        int untilShotSound = 0; ///< steps, of the enemies
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    void onGamePlay() override;
    QString scoreText() const override;

    /// What the number of kills brings.
    void sendEnemies();
    bool isSafe() const { return m_match.steps < m_match.safeUntil; }

    Match m_match;

private:
    enum Sound
    {
        ThrustSound,
        ShotSound,
        EnemyShotSound,
        LostLifeSound,
        KillSound,
        LaserSound,
        ChargeSound,
        HitSound
    };

    void add(Enemy enemy, const zqVec2& fromMiddle);
    void addAnyEnemy();
    void beginBoss(Enemy boss, const zqVec2& fromMiddle, float shipAngle, const zqVec2& shipFromMiddle);
    void protectShip(float seconds);
    void getReady();

    void flyShip();
    void moveEnemies();
    void moveBullets();
    void hitEnemy();
    void hitShip();
    void loseLife();
    void holdLaserSounds();
    zqRect shipBox() const;
    zqVec2 outsidePicture() const;

    void drawShip(const zqVec2& place);
    void drawBorder();
    void drawBullets();
    void drawEnemy(const zqThrustArenaEnemy& enemy);
    void drawLaser(const zqThrustArenaEnemy& enemy);

    zqVectorImages m_images;
    zqStarField m_stars;
};
