#pragma once

#include "zqSoldierFigure.h"

#include <optional>

/// What a sign of the maps stands for when it moves, fires or can be taken: a line of the table in the source file.
struct zqSoldierKind
{
    enum Trait : unsigned
    {
        IgnoresObstacles = 1 << 0,
        BulletProof = 1 << 1, ///< only grenades hurt it
        Harmless = 1 << 2, ///< to touch
        ThrowsGrenades = 1 << 3,
        FiresShells = 1 << 4,
        DropsSoldiers = 1 << 5, ///< instead of firing
        BlocksExit = 1 << 6, ///< an exit guard: the level lasts until all are gone
        IsCaptor = 1 << 7,
        IsCaptive = 1 << 8,
        IsFast = 1 << 9
    };
    /// What it does at the moment.
    enum State
    {
        Idle, ///< fires on its countdown
        Hunt,
        EnterFromSide,
        WalkIn,
        Wait,
        Watch,
        FallBack,
        Dormant,
        WaitToCross,
        Cross,
        WaitToDriveIn,
        DriveIn,
        FirstVolley,
        SecondVolley,
        DriveOff,
        WaitToEscort,
        Escort,
        WaitToDriveUp,
        DriveUp,
        Still,
        GuardWakes,
        GuardStepsIn,
        GuardComesDown,
        GuardRoams,
        GuardPaces
    };

    char symbol;
    const char* picture; ///< null: a soldier
    zqRect box; ///< around its position
    State state; ///< its first one
    int hitPoints;
    int points;
    int shotDelay; ///< steps, one to three times
    unsigned traits;
    int grenades = 0; ///< for who touches it
    float triggerY = 1; ///< height below which it wakes
    float aimSpread = 0.24f; ///< how far it may miss to each side

    /// Null when the sign stands for none.
    static const zqSoldierKind* of(char symbol);
};

/// A soldier, vehicle, building, crate, captive or river. It decides how it moves and when it shoots, the game what
/// that does.
class zqSoldierGameElement
{
public:
    zqSoldierGameElement(const zqSoldierKind& kind, const zqVec2& place);

    /// A soldier who steps out of a building or vehicle.
    static zqSoldierGameElement dropped(const zqVec2& place);

    /// One step, with the player there.
    void update(const zqVec2& player);
    /// Out of an obstacle, and on a way around it.
    void avoid(const zqRect& obstacle);
    /// Its next shot is due after one to three delays.
    void reload();
    /// The end of the level is reached.
    void wakeGuard() { enter(zqSoldierKind::GuardWakes); }
    /// Its captors are dead.
    void stop() { enter(zqSoldierKind::Still); }
    /// A dead soldier lies there for so many steps.
    void fall(int steps);

    bool is(zqSoldierKind::Trait trait) const { return (kind->traits & trait) != 0; }
    bool isSoldier() const { return !kind->picture; }
    bool leavesBody() const { return isSoldier() && !isDropped; }
    /// An exit guard whom the player can't have met yet.
    bool isComingIn() const;
    zqVec2& position() { return figure.position; }
    const zqVec2& position() const { return figure.position; }
    zqRect box() const { return kind->box.moved(figure.position); }

    const zqSoldierKind* kind;
    zqSoldierFigure figure;
    int hitPoints;
    int points;
    bool ignoresObstacles;
    bool shootRequested = false;
    bool isDropped = false; ///< stepped out of a building or vehicle: he glides, and is gone when he is shot
    bool isBody = false; ///< lies there, and harms nobody
    bool dead = false; ///< gone

private:
    void enter(zqSoldierKind::State state) { m_state = state; }
    bool enterBelow(float height, zqSoldierKind::State next);
    void act(const zqVec2& player);
    void sleep();

    void enterFromSide();
    void walkIn();
    void hunt(const zqVec2& player);
    void wait();
    void watch(const zqVec2& player);
    void fallBack();

    void waitToCross();
    void waitToDriveIn();
    void driveIn();
    void fireVolley(int rest, zqSoldierKind::State next);
    void driveOff();

    void comeIn();
    void stepIn();
    void comeDown();
    void roam();
    void pace();
    void chooseNextWay();

    bool walkToDestination();
    void move(const zqVec2& way);
    void holdFire();
    float inwards() const;

    zqSoldierKind::State m_state;
    std::optional<zqVec2> m_destination;
    float m_speed; ///< a step
    int m_shotTimer = 0; ///< steps until it may shoot, or since then
    int m_pauseTimer = 0; ///< steps in which it does nothing
    int m_stateTimer = 0; ///< steps left in a state, or of a body
    bool m_isOnScreen = false; ///< has been
};
