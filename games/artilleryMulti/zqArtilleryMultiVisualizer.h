#pragma once

#include "zqArcadeEngine.h"

/// Rules and picture of "Rara Ridi-Zuza 2". The other cannon fires by the clock and halves its miss with each shot; the
/// ground between its last strike and the player glows, so that all can see the time run out.
class zqArtilleryMultiVisualizer : public zqArcadeEngine
{
    Q_OBJECT
public:
    static constexpr int Lives = 3;
    static constexpr int ReloadSteps = 120; ///< of the other cannon
    static constexpr float BlastRadius = 0.085f;

    zqArtilleryMultiVisualizer();

protected:
    struct Cannon
    {
        zqVec2 place; ///< on the ground
        float angle; ///< radians from the right, counter-clockwise
        int points = 0;
        bool isFlying = false; ///< its shell
        bool isDestroyed = false;
        zqVec2 shell = {};
        zqVec2 velocity = {}; ///< of the shell, a step
        std::vector<zqVec2> arc = {}; ///< of the last shot

        zqVec2 muzzle() const;
        void fire(const zqVec2& shellVelocity);
    };
    struct Match
    {
        Cannon player{{}, 1.1f};
        Cannon other{{}, 2};
        zqVec2 hill; ///< its top
        float force = 0; ///< of the next shot, 0 to 1
        float lastForce = 0;
        bool isCharging = false;
        int chargeSteps = 0;
        int untilShot = 0; ///< steps of the other cannon
        float miss = 0; ///< of its next shot
        float lastStrike = 0; ///< how far right of the player
    };

    void startMatch() override;
    void step() override;
    void drawField(float seconds) override;
    QString scoreText() const override;
    /// A pause lets go of Space, which must not fire.
    void onGamePause() override { m_match.isCharging = false; }

    float groundAt(float x) const;

    Match m_match;

private:
    enum Sound
    {
        ShotSound,
        AnswerSound,
        StrikeSound,
        HitSound
    };

    void beginRound();
    void aimAndCharge();
    void runOtherCannon();
    zqVec2 velocityTo(float x) const;
    void fly(Cannon& cannon, Cannon& target);
    void hit(Cannon& winner, Cannon& loser);

    void drawGround() const;
    void drawCannon(const Cannon& cannon, unsigned color) const;
    void drawArc(const Cannon& cannon, unsigned color) const;
    void drawForce() const;
};
