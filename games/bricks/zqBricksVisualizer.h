#pragma once

#include "zqArcadeEngine.h"
#include "zqGrid.h"

/// Rules and picture of "Zevozar A". Each brick makes the ball faster; a lost ball costs nothing but its speed, and a
/// wall that is gone makes way for the next pattern.
class zqBricksVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int Columns = 10;
    static constexpr int Rows = 5;

    zqBricksVisualizer();

protected:
    struct Match
    {
        zqGrid<unsigned> bricks{Columns, Rows}; ///< their colours, row 0 at the bottom; 0 where none is left
        int bricksLeft = 0;
        int score = 0;
        float bat = 0; ///< its middle
        zqVec2 ball;
        zqVec2 velocity; ///< a step
        zqVec2 lostBall; ///< where it passed the bat

        /// 1 to 0 after something was hit, or the ball lost.
        float batFlash = 0, topFlash = 0, leftFlash = 0, rightFlash = 0, lostFlash = 0;
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;

    void buildWall();

    Match m_match;
    int m_wall = 0; ///< how many were cleared, also in earlier matches
    zqGameLabel m_scoreLabel; ///< while the ball waits

private:
    enum Sound
    {
        WallSound,
        BatSound,
        BrickSound,
        ClearedSound,
        LostSound
    };

    void addScore(int points);
    void serve();
    void launchBall();
    void moveBall();
    void bounceOffWalls();
    void bounceOffBat();
    void breakBrick();
    void loseBall();

    void traceWall();
    void drawWalls() const;
    void drawBat() const;
    void drawLostRing(unsigned color) const;
    void fadeFlashes(float seconds);

    zqVectorImage m_outline; ///< of the bricks
};
