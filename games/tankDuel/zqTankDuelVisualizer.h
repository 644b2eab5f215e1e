#pragma once

#include "zqArcadeEngine.h"
#include "zqTankDuelTank.h"

/// Rules and picture of "Ravu Vuri". Walls stop every missile; those of the enemies pass over their own tanks.
class zqTankDuelVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqTankDuelVisualizer();

protected:
    struct Missile
    {
        zqVec2 position;
        zqVec2 velocity; ///< a second
        bool isPlayers;
        float secondsLeft;
        bool dead = false;
    };
    /// Rushes through walls towards the place where the player was when it came.
    struct Dasher
    {
        zqVec2 position;
        float angle; ///< of its flight
        float age = 0; ///< seconds
        bool dead = false;

        zqVec2 velocity() const;
    };
    struct Match
    {
        int score = 0;
        int lives = 5;
        int level = 1; ///< mazes entered
        int wave = -1; ///< of this maze
        zqTankDuelTank player;
        float untilShot = 0; ///< seconds
        std::vector<zqTankDuelEnemy> enemies;
        std::vector<Missile> missiles;
        std::vector<Dasher> dashers;
        float untilDasher = 10; ///< seconds
        float untilWarning = 0;
        float seconds = 0; ///< played
        float raceSeconds = 0; ///< in which the walls celebrate a hit
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    const zqTankDuelMaze& maze() const { return zqTankDuelMaze::get(m_match.level - 1); }

    Match m_match;

private:
    enum Sound
    {
        ExplosionSound,
        ShotSound,
        WaveSound,
        WarningSound,
        DasherSound
    };

    void startWave();
    void drivePlayer();
    void fire(const zqTankDuelTank& tank, bool isPlayers);
    void sendDashers();
    void flyDashers();
    void flyMissiles();
    void hitEnemies(Missile& missile);
    void hitPlayer();
    void burst(const zqVec2& place);
    void drawWall(const zqTankDuelMaze::Outline& outline, float hue);
    void drawTank(const zqTankDuelTank& tank, unsigned color);

    zqVectorImages m_images;
};
