#pragma once

#include "zqArcadeEngine.h"
#include "zqTube.h"
#include "zqTubeRings.h"

#include <array>

/// Rules and picture of "Ruzurev". A shot folds a blade of the next gate away, but only for a moment: the ship has to
/// be through before it closes again. Red blades don't fold.
class zqTubeShooterVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    zqTubeShooterVisualizer();

protected:
    struct Blade
    {
        bool isHard = false;
        int foldedSteps = 0; ///< left until it is closed again

        float reach() const; ///< 0 folded to 1 closed
    };
    struct Ring
    {
        bool isGate = false;
        std::array<Blade, 6> blades;

        Blade& bladeAt(float angle);
        bool letsThrough(float angle);
    };
    struct Shot
    {
        float angle;
        float depth = 0;
        bool dead = false;
    };
    struct Match
    {
        zqTubeRings<Ring> rings{12};
        std::vector<Shot> shots;
        int untilGate = 1; ///< rings
        int gateSteps = 0; ///< since the next gate began to close
        int wreckSteps = 0; ///< left until the next ship comes
        int passed = 0; ///< rings
        float angle = 0; ///< of the ship
        float hurry = 0; ///< -1 holding back to 1
        int gates = 0;
        int lives = 3;

        float speed() const; ///< rings a second
        int nextGate() const; ///< index of its ring
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;

    Match m_match;

private:
    enum Sound
    {
        Fire,
        Fold,
        Clang,
        Pass,
        Crash,
        Tenth
    };

    void steer();
    void moveShots();
    void strike(Ring& gate, float angle, float depth);
    void reachRing();
    void buildRing();
    void loseShip();

    zqTube tube() const;
    void drawRing(const zqTube& tube, int index);
    void drawBlades(const zqTube& tube, int index);
    void drawShip(const zqTube& tube);

    float m_lean = 0; ///< of the ship, -1 to the left, 1 to the right
};
