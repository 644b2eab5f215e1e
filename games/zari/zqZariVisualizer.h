#pragma once

#include "zqArcadeEngine.h"
#include "zqZariPlayer.h"

/// Rules and picture of "Zari": shots, bombs, deaths, and the way from cave to cave.
class zqZariVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int Levels = 13;

    zqZariVisualizer();

protected:
    struct Shot
    {
        zqVec2 position; ///< its middle
        zqVec2 velocity; ///< a step
        int steps; ///< left
        bool dead = false;
    };
    struct Bomb
    {
        zqVec2 position;
        int screen = 0;
        int steps = 0; ///< until it blows up; 0 without one
    };
    /// From the start of a level to its target or a death.
    struct Attempt
    {
        zqZariCave cave;
        zqZariPlayer player;
        bool isPlayerVisible = true;
        int score = 0; ///< counts once the target is reached
        std::vector<Shot> shots;
        int untilShot = 0; ///< steps
        Bomb bomb;
        int steps = 0;
    };
    struct Match
    {
        int level = 0;
        int score = 0;
        Attempt attempt;
        int shakeSteps = 0; ///< left, after a bomb
        zqVec2 shift; ///< of the shaken walls
    };

    void load() override;
    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString noticeText() const override;
    QString scoreText() const override;

    void beginAttempt();
    zqZariScreen& screen() { return m_match.attempt.cave[size_t(m_match.attempt.player.screen)]; }

    Match m_match;

private:
    enum Sound
    {
        ExplosionSound,
        ShotSound
    };

    void addScore(int points);
    /// One line or two.
    QString introText() const;

    void fire();
    void moveShots();
    bool burnFuse();
    bool explode();
    void shakeWalls();
    bool meetEnemies();
    void smoke();
    bool hasReachedTarget();
    void die(bool isBurnt);
    void completeLevel();

    void drawWalls();
    void drawTargets();
    void drawEnemies();
    void drawShots();
    void drawBomb();
    void drawPlayer();

    std::vector<zqGrid<char>> m_maps;
    zqGameLabel m_scoreLabel; ///< while the rules wait
    float m_seconds = 0; ///< of everything that glides, pulses and takes turns
};
