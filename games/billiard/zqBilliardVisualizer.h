#pragma once

#include "zqArcadeEngine.h"

/// Rules and picture of "Billiard": the cue is turned, drawn back and let go; then the balls roll until all lie still.
/// A cleared table is racked again, so that there is no end.
class zqBilliardVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqBilliardVisualizer();

protected:
    enum Stage
    {
        Aiming,
        DrawingBack,
        Rolling
    };
    struct Ball
    {
        zqVec2 position;
        zqVec2 velocity = {}; ///< a step; a ball that lies still has none
        int rollingSteps = 0; ///< each turns the rainbow round it; a ball that lies still has none
        bool dead = false;

        bool isRolling() const { return velocity.magnitude() > 0; }
        void roll();
    };
    struct Match
    {
        std::vector<Ball> balls = rack(); ///< the one that the cue strikes comes first
        Stage stage = Aiming;
        float aim = 0; ///< radians: from the ball to the cue, which strikes the other way
        float strength = 0; ///< 0 to 1
        float cueDistance = RestingCue; ///< of its tip from the ball's middle
    };
    static constexpr float RestingCue = 0.1f;

    void startMatch() override { m_match = {}; }
    void step() override;
    void drawField(float seconds) override;
    void onGamePause() override;

    Match m_match;

private:
    static std::vector<Ball> rack();

    void turnCue();
    void drawBack();
    void strike();
    void rollBalls();
    void pocket(Ball& ball);
    zqVec2 freeSpot() const;

    void drawCushions();
    void drawBall(const Ball& ball);
    void drawCue();
};
