#pragma once

#include "zqArcadeEngine.h"
#include "zqSerpentMaze.h"
#include "zqSerpentPickup.h"
#include "zqSnakeObj.h"

/// Rules and picture of "Serpent B". The camera follows the snake's head.
class zqSerpentVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqSerpentVisualizer();

protected:
    /// A text that stands alone.
    struct Card
    {
        QString text;
        unsigned colour = 0xFF0000;
        float fadeSeconds = 0; ///< in which it sinks into a dim blue
        float scale = 0.1f; ///< cells, of the letters' units
    };
    struct Match
    {
        Card card;
        int level = 1;
        int lives = 3;
        int eaten = 0; ///< targets, in this level and life
        zqSerpentMaze maze;
        zqSnakeObj snake;
        bool isDead = false;
        int stepsToStart = 0; ///< in which the snake only looks round
        zqSerpentPickup target;
        zqSerpentPickup powerUp;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;

    void completeLevel();

    Match m_match;

private:
    enum Sound
    {
        TargetSound,
        ShrinkSound,
        SlowSound,
        ExtraLifeSound,
        DeathSound,
        LevelSound,
        StartSound
    };

    void beginLevel();
    void placeSnake();
    void getReady(float seconds);
    zqCaptions& showCard(const Card& card, float seconds);
    void drawCard(const Card& card) const;

    void turnSnake();
    void updatePowerUp();
    void die();
    void eatTarget();
    void takePowerUp();

    float m_pulseSeconds = 0;
};
