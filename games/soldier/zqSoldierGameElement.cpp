#include "zqSoldierGameElement.h"

#include "zqMaths.h"

#include <algorithm>

// Distances in laser units, speeds a step.
static constexpr float Speed = 0.02f;
static constexpr float DiagonalSpeed = 0.014f; ///< on each axis
static constexpr float FastSpeed = 0.03f;
static constexpr float Near = 0.05f; ///< counts as there
static constexpr float ScreenBound = 1.25f; ///< beyond it, what has been on the screen is gone
static constexpr float GuardScreenBound = 1.3f;
static constexpr float PictureTop = 1;
static constexpr float EscortTop = 0.25f; ///< where captors lead their captive off
static constexpr float DriveUpTop = 0.3f; ///< where trucks turn back
static constexpr int WalkInSteps = 18;
static constexpr int DroppedPoints = 500;

static constexpr zqRect Man = zqSoldierFigure::Box;
static constexpr zqRect Crate{-0.15f, -0.06f, 0.16f, 0.09f};
static constexpr zqRect Doorway{0, 0.2f, 0, 0}; ///< can't be touched: walls stand around it
static constexpr zqRect Jeep{-0.2f, 0.1f, 0.41f, 0.05f};
static constexpr zqRect Truck{0, -0.19f, 0.24f, 0.36f};
static constexpr zqRect Water{-0.51f, 0.3f, 1.02f, 0.15f};

using Kind = zqSoldierKind;

// Sign, picture, box, state, hit points, points, shot delay, traits; grenades, height where it wakes, aim.
static constexpr Kind Kinds[] = {
    {'a', "crate", Crate, Kind::Still, 1, 1000, 20, Kind::IgnoresObstacles, 1},
    {'A', "crate", Crate, Kind::Still, 1, 1000, 20, Kind::IgnoresObstacles, 3},
    {'b', "crate", Crate, Kind::Still, 1, 1000, 20, Kind::IgnoresObstacles, 5},

    {'e', nullptr, Man, Kind::Hunt, 1, 200, 20, 0},
    {'d', nullptr, Man, Kind::EnterFromSide, 1, 300, 20, Kind::IgnoresObstacles},
    {'f', nullptr, Man, Kind::Wait, 1, 500, 20, Kind::IgnoresObstacles, 0, 1, 0.12f},
    {'g', nullptr, Man, Kind::Wait, 1, 500, 20, Kind::ThrowsGrenades},
    {'F', nullptr, Man, Kind::Dormant, 1, 200, 20, Kind::BulletProof | Kind::IgnoresObstacles, 0, 0.5f, 0.05f},
    {'i', nullptr, Man, Kind::WaitToCross, 1, 200, 20, 0},
    {'k', nullptr, Man, Kind::WaitToCross, 1, 400, 20, Kind::ThrowsGrenades, 0, 1, 0.12f},
    {'K', nullptr, Man, Kind::WaitToCross, 1, 400, 20, Kind::FiresShells, 0, 1, 0.05f},
    {'c', nullptr, Man, Kind::WaitToEscort, 1, 1000, 20, Kind::IsCaptor | Kind::IgnoresObstacles},
    {'C', nullptr, Man, Kind::WaitToEscort, 1, 1000, 10000,
        Kind::IsCaptive | Kind::BulletProof | Kind::IgnoresObstacles, 1},
    {'u', nullptr, Man, Kind::Still, 1, 200, 20, Kind::BlocksExit | Kind::IgnoresObstacles},
    {'E', nullptr, Man, Kind::Still, 1, 2000, 20, Kind::BlocksExit | Kind::IgnoresObstacles},

    {'j', "jeep", Jeep, Kind::WaitToCross, 100, 500, 100, Kind::IsFast | Kind::IgnoresObstacles},
    {'m', "jeep", Jeep, Kind::WaitToCross, 100, 500, 100, Kind::IsFast | Kind::IgnoresObstacles},
    {'n', "jeep", Jeep, Kind::WaitToCross, 100, 500, 20, Kind::DropsSoldiers | Kind::IgnoresObstacles, 0, 0.5f},
    {'M', "jeep", Jeep, Kind::WaitToDriveIn, 100, 1000, 20,
        Kind::ThrowsGrenades | Kind::BulletProof | Kind::Harmless | Kind::IgnoresObstacles},
    {'J', "truck", Truck, Kind::WaitToDriveUp, 100, 200, 20, Kind::IgnoresObstacles},
    {'N', "truck", Truck, Kind::WaitToDriveUp, 100, 1000, 20, Kind::ThrowsGrenades | Kind::IgnoresObstacles},

    {'B', "building", Man, Kind::Dormant, 200, 1000, 20, Kind::FiresShells | Kind::IgnoresObstacles},
    {'H', "building", Doorway, Kind::Dormant, 200, 1000, 70, Kind::DropsSoldiers | Kind::IgnoresObstacles, 0, 0.5f},
    {'Q', "building", Doorway, Kind::Dormant, 200, 1000, 50, Kind::DropsSoldiers | Kind::IgnoresObstacles, 0, 0.75f},
    {'R', "river", Water, Kind::Still, 10000, 200, 20, Kind::BulletProof | Kind::IgnoresObstacles},
};

const zqSoldierKind* zqSoldierKind::of(char symbol)
{
    const auto* const end = std::end(Kinds);
    const auto* const found
        = std::find_if(std::begin(Kinds), end, [symbol](const Kind& kind) { return kind.symbol == symbol; });
    return found == end ? nullptr : found;
}

static int randomSteps(float most)
{
    return int(randRange(0, most));
}
static bool isHeads()
{
    return randRange(0, 1) < 0.5f;
}

zqSoldierGameElement::zqSoldierGameElement(const zqSoldierKind& kind, const zqVec2& place)
    : kind(&kind)
    , hitPoints(kind.hitPoints)
    , points(kind.points)
    , ignoresObstacles((kind.traits & Kind::IgnoresObstacles) != 0)
    , m_state(kind.state)
    , m_speed(is(Kind::IsFast) ? FastSpeed : Speed)
    , m_shotTimer(randomSteps(3.0f * float(kind.shotDelay)))
{
    figure.position = place;
    if (kind.state == Kind::WaitToCross)
        figure.face({place.x > 0 ? -1.0f : 1.0f, 0});
    else if (kind.state == Kind::WaitToDriveIn)
        figure.face({-1, 0});
}

zqSoldierGameElement zqSoldierGameElement::dropped(const zqVec2& place)
{
    zqSoldierGameElement soldier(*Kind::of('e'), place);
    soldier.enter(Kind::WalkIn);
    soldier.m_stateTimer = WalkInSteps;
    soldier.points = DroppedPoints;
    soldier.isDropped = true;
    return soldier;
}

void zqSoldierGameElement::reload()
{
    shootRequested = false;
    m_shotTimer = kind->shotDelay * (1 + randomSteps(3));
}

void zqSoldierGameElement::fall(int steps)
{
    isBody = true;
    m_stateTimer = steps;
}

bool zqSoldierGameElement::isComingIn() const
{
    return m_state == Kind::GuardWakes || m_state == Kind::GuardStepsIn || m_state == Kind::GuardComesDown;
}

void zqSoldierGameElement::update(const zqVec2& player)
{
    if (isBody) {
        dead = --m_stateTimer <= 0;
        return;
    }
    ++figure.age;
    if (m_pauseTimer > 0) {
        --m_pauseTimer;
        return;
    }
    act(player);

    const zqVec2& place = figure.position;
    const float bound = is(Kind::BlocksExit) ? GuardScreenBound : ScreenBound;
    const bool isOutside = std::max(std::fabs(place.x), std::fabs(place.y)) > bound;
    dead = dead || (m_isOnScreen && isOutside);
    m_isOnScreen = m_isOnScreen || !isOutside;
    shootRequested = m_shotTimer-- <= 0 && place.y > player.y && m_isOnScreen && !is(Kind::IsCaptive);
}

void zqSoldierGameElement::act(const zqVec2& player)
{
    switch (m_state) {
    case Kind::Idle:
        return;
    case Kind::Still:
        return holdFire();
    case Kind::Dormant:
        return sleep();

    case Kind::Hunt:
        return hunt(player);
    case Kind::EnterFromSide:
        return enterFromSide();
    case Kind::WalkIn:
        return walkIn();
    case Kind::Wait:
        return wait();
    case Kind::Watch:
        return watch(player);
    case Kind::FallBack:
        return fallBack();

    case Kind::WaitToCross:
        return waitToCross();
    case Kind::Cross:
        figure.position += figure.direction() * m_speed;
        return;
    case Kind::WaitToDriveIn:
        return waitToDriveIn();
    case Kind::DriveIn:
        return driveIn();
    case Kind::FirstVolley:
        return fireVolley(20, Kind::SecondVolley);
    case Kind::SecondVolley:
        return fireVolley(10, Kind::DriveOff);
    case Kind::DriveOff:
        return driveOff();
    case Kind::WaitToEscort:
        enterBelow(EscortTop, Kind::Escort);
        return;
    case Kind::Escort:
        figure.position += {-m_speed, m_speed};
        return;
    case Kind::WaitToDriveUp:
        enterBelow(DriveUpTop, Kind::DriveUp);
        return;
    case Kind::DriveUp:
        figure.position.y += FastSpeed;
        return;

    case Kind::GuardWakes:
        return comeIn();
    case Kind::GuardStepsIn:
        return stepIn();
    case Kind::GuardComesDown:
        return comeDown();
    case Kind::GuardRoams:
        return roam();
    case Kind::GuardPaces:
        return pace();
    }
}

/// Who waits for the map to bring him down to a height; true when he is there.
bool zqSoldierGameElement::enterBelow(float height, Kind::State next)
{
    if (figure.position.y >= height)
        return false;
    enter(next);
    return true;
}

/// 1 to the right.
float zqSoldierGameElement::inwards() const
{
    return figure.position.x > 0 ? -1.0f : 1.0f;
}

void zqSoldierGameElement::sleep()
{
    holdFire();
    enterBelow(kind->triggerY, Kind::Idle);
}

void zqSoldierGameElement::enterFromSide()
{
    constexpr float Side = 0.75f; ///< from the middle, where he turns down
    holdFire();
    if (figure.position.y >= PictureTop)
        return;
    move({inwards() * m_speed, 0});
    if (std::fabs(figure.position.x) < Side) {
        enter(Kind::WalkIn);
        m_stateTimer = WalkInSteps;
    }
}

void zqSoldierGameElement::walkIn()
{
    constexpr float Drift = 0.006f; ///< towards the middle
    constexpr int Rest = 10;
    holdFire();
    figure.position += {inwards() * Drift, -m_speed};
    if (m_stateTimer-- > 0)
        return;
    enter(Kind::Hunt);
    m_pauseTimer = Rest;
    m_shotTimer = isHeads() ? kind->shotDelay : 0;
    ignoresObstacles = false;
}

void zqSoldierGameElement::wait()
{
    constexpr float WatchTop = 0.75f;
    figure.face({0, -1});
    holdFire();
    if (enterBelow(WatchTop, Kind::Watch))
        m_shotTimer = randomSteps(float(kind->shotDelay + 1));
}

/// Fires until the player comes close.
void zqSoldierGameElement::watch(const zqVec2& player)
{
    constexpr float Distance = 0.5f; ///< that he keeps
    constexpr float NearReach = 0.5f, FarReach = 1.5f; ///< to each side, of where he goes
    constexpr float MostStepsToShot = 51;
    if (m_shotTimer < 0)
        m_shotTimer = kind->shotDelay;
    if (figure.position.y - player.y >= Distance)
        return;
    const float x = isHeads() ? randRange(-FarReach, FarReach) : randRange(-NearReach, NearReach);
    m_destination = zqVec2(x, ScreenBound);
    m_shotTimer = randomSteps(MostStepsToShot);
    ignoresObstacles = false;
    enter(Kind::FallBack);
}

/// Backwards, with an eye on the player.
void zqSoldierGameElement::fallBack()
{
    walkToDestination();
    figure.face({0, -1});
}

void zqSoldierGameElement::waitToCross()
{
    if (enterBelow(kind->triggerY, Kind::Cross))
        figure.face({inwards(), 0});
}

void zqSoldierGameElement::waitToDriveIn()
{
    holdFire();
    if (enterBelow(PictureTop, Kind::DriveIn))
        m_speed = FastSpeed;
}

/// From the right to the middle, where it stops.
void zqSoldierGameElement::driveIn()
{
    constexpr float BrakesAt = 0.15f;
    constexpr float Braking = 0.85f; ///< of its speed, a step
    constexpr int Rest = 5;
    holdFire();
    figure.position.x -= m_speed;
    if (figure.position.x < BrakesAt)
        m_speed *= Braking;
    if (figure.position.x < 0) {
        m_pauseTimer = Rest;
        enter(Kind::FirstVolley);
    }
}

void zqSoldierGameElement::fireVolley(int rest, Kind::State next)
{
    m_shotTimer = 0;
    m_pauseTimer = rest;
    enter(next);
}

void zqSoldierGameElement::driveOff()
{
    constexpr float SpeedingUp = 1.25f; ///< a step
    holdFire();
    m_speed = std::min(m_speed * SpeedingUp, FastSpeed);
    figure.position.x -= m_speed;
}

/// To the player's height and beside him, a shot, and off the lower edge.
void zqSoldierGameElement::hunt(const zqVec2& player)
{
    const zqVec2& place = figure.position;
    if (player.y > place.y) {
        m_destination = zqVec2(place.x, -1.5f);
    } else if (m_isOnScreen && !m_destination) {
        const float beside = std::copysign(isHeads() ? 0.75f : 0.5f, place.x);
        m_destination = place.y - player.y > 0.1f ? zqVec2(std::clamp(player.x + beside, -0.94f, 0.94f), player.y)
                                                  : zqVec2(place.x, -1.5f);
    }
    if (!walkToDestination())
        return;
    const int rest = randomSteps(11);
    m_pauseTimer = 10 + rest;
    if (m_shotTimer > 0)
        m_shotTimer = rest / 2;
    m_destination.reset();
}

void zqSoldierGameElement::comeIn()
{
    constexpr float LongestWait = 200; ///< steps
    constexpr float Reach = 0.15f; ///< to each side of the middle
    holdFire();
    if (!enterBelow(ScreenBound, Kind::GuardStepsIn))
        return;
    m_pauseTimer = randomSteps(LongestWait);
    m_destination = zqVec2(randRange(-Reach, Reach), figure.position.y);
}

/// A guard who came from above comes down, one from the side paces.
void zqSoldierGameElement::stepIn()
{
    holdFire();
    if (!walkToDestination())
        return;
    const zqVec2& place = figure.position;
    if (place.y > 1) {
        m_destination = zqVec2(place.x, randRange(0.25f, 0.55f));
        enter(Kind::GuardComesDown);
    } else {
        chooseNextWay();
        enter(Kind::GuardPaces);
    }
}

void zqSoldierGameElement::comeDown()
{
    holdFire();
    if (!walkToDestination())
        return;
    m_pauseTimer = randomSteps(21);
    m_destination = zqVec2(randRange(-1.25f, 1.25f), randRange(-1.25f, 0.5f));
    m_shotTimer = randomSteps(100 + 3.0f * float(kind->shotDelay));
    enter(Kind::GuardRoams);
}

void zqSoldierGameElement::roam()
{
    constexpr float LongestRest = 50; ///< steps
    constexpr float Reach = 0.25f;
    if (!walkToDestination())
        return;
    m_pauseTimer = randomSteps(LongestRest);
    m_destination = figure.position + zqVec2(randRange(-Reach, Reach), randRange(-Reach, Reach));
}

/// To and fro.
void zqSoldierGameElement::pace()
{
    if (walkToDestination())
        chooseNextWay();
}

void zqSoldierGameElement::chooseNextWay()
{
    m_pauseTimer = randomSteps(21);
    m_destination = figure.position + zqVec2(randRange(-1.5f, 1.5f), 0);
}

/// -1, 0 or 1; a short way counts as none.
static float towards(float way)
{
    return std::fabs(way) > Near ? std::copysign(1.0f, way) : 0;
}

/// True when it is there.
bool zqSoldierGameElement::walkToDestination()
{
    if (!m_destination)
        return false;
    const zqVec2 left = *m_destination - figure.position;
    const zqVec2 way(towards(left.x), towards(left.y));
    move(way * (way.x != 0 && way.y != 0 ? DiagonalSpeed : m_speed));
    return way.x == 0 && way.y == 0;
}

void zqSoldierGameElement::move(const zqVec2& way)
{
    figure.position += way;
    figure.face(way);
}

void zqSoldierGameElement::holdFire()
{
    m_shotTimer = 1;
}

void zqSoldierGameElement::avoid(const zqRect& obstacle)
{
    static constexpr float Clearance = 1e-3f;
    const zqRect body = box();
    zqVec2& place = figure.position;
    const bool isLeft = body.center().x < obstacle.center().x;
    const bool isBelow = body.center().y < obstacle.center().y;

    // Aslant, until one of the two ways leads out.
    const float across = isLeft ? body.right() - obstacle.left() : obstacle.right() - body.left();
    const float upright = isBelow ? body.top() - obstacle.bottom() : obstacle.top() - body.bottom();
    const float way = std::min(across, upright) + Clearance;
    place += {isLeft ? -way : way, isBelow ? -way : way};

    const zqRect freed = box();
    const float sideways = place.x + (isLeft ? -1.0f : 1.0f) * randRange(0, 0.5f);
    if (freed.bottom() >= obstacle.top())
        m_destination = zqVec2(sideways, ScreenBound);
    else if (freed.top() <= obstacle.bottom())
        m_destination = zqVec2(sideways, -ScreenBound);
    else
        m_destination = zqVec2(isLeft ? -ScreenBound : ScreenBound, place.y);
}
