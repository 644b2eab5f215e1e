#pragma once

#include "zqArcadeEngine.h"
#include "zqTube.h"
#include "zqTubeRings.h"

/// Rules and picture of "Tunnel Jumper". A jump rolls the tube over, so that the runner always lands at the foot of the
/// picture. Whoever treads into a hole falls out.
class zqTunnelJumperVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqTunnelJumperVisualizer();

protected:
    /// A ring lacks a part where a hole is.
    struct Ring
    {
        float hole = 0; ///< the angle of its middle
        float reach = 0; ///< to either side; 0 without a hole

        bool isOpen(float angle) const;
    };
    enum Stage
    {
        Running,
        Jumping,
        Falling
    };
    struct Match
    {
        zqTubeRings<Ring> rings{10};
        Ring lastHole{zqMaths::Pi}; ///< so the first one comes to the runner
        int untilChange = 9; ///< rings until the next hole begins or this one ends
        float angle = 0; ///< of the runner, or where the jump began
        Stage stage = Running;
        int steps = 0; ///< in this stage
        int score = 0; ///< rings
        int lives = 3;

        float speed() const; ///< rings a second
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        Jump,
        Land,
        Fall,
        Fifty
    };

    void enter(Stage stage, int steps = 0);
    void land();
    void loseLife();
    void treadNextRing();
    void digHoles();

    float stagePart() const;
    void drawRing(const zqTube& tube, int index);
    void drawHoleEdges(const zqTube& tube);
    void drawRunner(const zqTube& tube);

    float m_wave = 0; ///< depth of the light that runs down the tube after a landing
};
