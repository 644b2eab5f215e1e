#pragma once

#include "zqArcadeEngine.h"

/// Rules and picture of "Tennis". The ball leaves a paddle at an angle that tells where it hit.
class zqTennisVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int PointsToWin = 5;

    zqTennisVisualizer();

protected:
    struct Side
    {
        float x; ///< of the paddle
        float y; ///< lower end of the paddle
        int points = 0;
        float hitFlash = 0; ///< 1 to 0 after the paddle returned the ball
        float lostFlash = 0; ///< 1 to 0 after the ball passed it

        bool covers(float height) const;
        void move(float distance);
    };
    struct Match
    {
        zqVec2 ball;
        zqVec2 velocity{0.02f, 0.03f}; ///< a step
        zqVec2 lostBall; ///< where it passed a paddle
        Side left{-0.99f, -0.25f}; ///< the player
        Side right{0.99f, -0.25f};
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;

    Match m_match;
    zqGameLabel m_scoreLabel;

private:
    enum Sound
    {
        ComputerReturnSound,
        WallSound,
        PlayerReturnSound,
        LoseSound,
        WinSound
    };

    void serve();
    void moveComputer();
    void bounceBall();
    void returnBall(Side& side);
    void losePoint(Side& loser, Side& winner);
    void showScore();
    void drawSide(Side& side, float hueStep, float seconds);
    void drawLostRing(const Side& side, unsigned color);
};
