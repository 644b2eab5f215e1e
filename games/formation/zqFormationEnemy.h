#pragma once

#include "CSPLine.h"

static constexpr float StepSeconds = 1.0f / 30;

struct zqFormationShot
{
    zqVec2 position;
    zqVec2 velocity; ///< a second
    bool dead = false;
};

/// The player's ship, or two side by side.
struct zqFormationPlayer
{
    enum Stage
    {
        Free,
        Pulled, ///< by a boss's beam
        Captured ///< a boss holds a ship; the player goes on with another one
    };
    static constexpr zqVec2 Start{0, -0.9f};
    static constexpr float HalfShip = 0.05f;

    Stage stage = Free;
    int ships = 1; ///< 0 to 2
    float invulnerable = 2; ///< seconds
    float untilShot = 0; ///< seconds
    float spin = 0; ///< radians, while it is pulled
    zqVec2 position = Start;
    zqVec2 velocity; ///< of the last step

    /// Whether anybody may attack it.
    bool isTarget() const { return ships > 0 && invulnerable <= 0; }
    /// Of the first or the second ship.
    zqVec2 place(int ship) const { return position + zqVec2(float(2 * ship + 1 - ships) * HalfShip, 0); }
    /// Back at its start.
    void resetPosition(Stage next = Free);
};

/// What the enemies of a match share.
struct zqFormationSquad
{
    float animSpeed = 1; ///< keys of a flight path a second
    float speed = 0.5f; ///< of free flight, a second
    float fireSpeed = 0.5f; ///< of shots, a second
    float offset = 0; ///< the formation sways: its places lie so far to the right
    float offsetSpeed = 0.02f; ///< a second
    int maxAttack = 2; ///< enemies that dive at a time
    int maxFire = 2; ///< shots at a time
    std::vector<zqFormationShot> shots;

    /// @name Counted anew in each step
    int entering = 0; ///< enemies that haven't taken their place yet
    int attacking = 0;
    bool isCapturing = false; ///< a boss is out to steal the ship

    /// @name What happened in this step
    bool hasDived = false;
    bool hasCaught = false;
};

/// One enemy: it flies in along its path, takes its place in the formation, dives from there and comes back.
///
/// Positions are those of the formation at rest; it sways with `zqFormationSquad::offset`.
class zqFormationEnemy
{
public:
    enum Kind
    {
        Boss, ///< may steal the ship with its beam
        Red,
        Yellow ///< turns back from a dive, where the others fly through and return from above
    };
    enum Role
    {
        Member,
        Diver, ///< an extra one, that dives from its path and vanishes
        Flyer ///< of a challenge stage: only flies by
    };

    /// The path has to outlive it. It sets out after so many keys' time.
    zqFormationEnemy(Kind kind, Role role, const CSPLine& path, const zqVec2& home, float delay);

    void step(zqFormationSquad& squad, zqFormationPlayer& player);
    /// The ship that it pulled has arrived.
    void takeShip();

    int points() const;
    /// Whether its beam is open.
    bool isBeaming() const { return beamSeconds > 0; }

    Kind kind;
    Role role;
    int hitPoints;
    bool dead = false; ///< hit, or at the end of its flight
    bool isEntering = true;
    bool isAttacking = false; ///< until it is back in its place
    bool isCapturing = false; ///< on its way to steal the ship, or with its beam open
    bool isPulling = false; ///< the ship hangs in its beam
    bool holdsShip = false;
    zqVec2 position;
    zqVec2 velocity; ///< of the last step
    float angle = 0; ///< radians, clockwise from up
    float beamSeconds = 0; ///< left
    float beamLength = 0;

private:
    bool isOnPath() const;
    void attack(zqFormationSquad& squad, const zqFormationPlayer& player);
    void decide(zqFormationSquad& squad, const zqFormationPlayer& player);
    void beam(zqFormationSquad& squad, zqFormationPlayer& player);
    void fire(zqFormationSquad& squad, const zqFormationPlayer& player);
    void followPath();
    void fly(float way);
    void arrive();
    void giveUpCapture();

    const CSPLine* m_path;
    float m_pathTime; ///< keys passed
    zqVec2 m_home;
    zqVec2 m_target;
    bool m_isReturning = false;
    bool m_hasFired = false; ///< enough for this dive
    float m_sinceShot = 0; ///< seconds
};
