#pragma once

#include "zqAbstractGameVisualizer.h"

/// Rules and picture of "Tennis". The ball leaves a paddle at an angle that tells where it hit.
class zqTennisVisualizer : public zqAbstractGameVisualizer
{
    Q_OBJECT
public:
    static constexpr int PointsToWin = 5;

    zqTennisVisualizer();

    QString visualizerName() const override { return QStringLiteral("Tennis"); }
    void draw() override;
    void moveY(double y) override;
    void pressKey(int key, bool pressed) override { key == Qt::Key_Up ? moveUp(pressed) : moveDown(pressed); }
    void onGameReset() override;
    void onGamePlay() override;
    void onGamePause() override;
    void onCountdown(int seconds) override;

    /// Goes on by a time short enough for the ball to stay in the field.
    void advance(float seconds);

public slots:
    /// The player's keys, held or let go.
    void moveUp(bool keyPress);
    void moveDown(bool keyPress);

protected:
    struct Side
    {
        float x; ///< of the paddle
        float y = 0; ///< lower end of the paddle
        int points = 0;
        float hitFlash = 0; ///< 1 to 0 after the paddle returned the ball
        float lostFlash = 0; ///< 1 to 0 after the ball passed it

        bool covers(float height) const;
        void move(float distance);
    };

    zqVec2 m_ball;
    zqVec2 m_velocity; ///< a second
    Side m_left{-0.99f}; ///< the player
    Side m_right{0.99f};
    zqGameLabel m_scoreLabel;
    zqGameLabel m_statusLabel;

private:
    void startMatch();
    void prepareServe();
    void serve();
    bool isBallMoving() const;
    void movePlayer(float seconds);
    void moveComputer(float seconds);
    void moveBall(float seconds);
    void returnBall(Side& side);
    void losePoint(Side& loser, Side& winner);
    void showScore();
    unsigned colorOf(const Side& side, float hueStep) const;
    void drawSide(const Side& side, unsigned color);
    void drawLostRing(const Side& side, unsigned color);

    zqVec2 m_lostPosition; ///< where the ball passed a paddle
    float m_gameOverSeconds = 0; ///< until the next match, 0 during one
    bool m_isUpPressed = false;
    bool m_isDownPressed = false;
    float m_stickY = 0;
};
