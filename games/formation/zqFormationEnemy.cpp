#include "zqFormationEnemy.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>

static constexpr zqVec2 Above{0, 3}; ///< where they wait, out of sight
static constexpr float ReturnHeight = 1.3f;
static constexpr float HeadStart = 2; ///< keys, before the first one sets out
static constexpr float PathBegin = 0.01f;

static constexpr float DiverBegin = 0.9f; ///< keys of its path behind which it dives
static constexpr int AttackChance = 5; ///< one in so many steps
static constexpr float AimSpread = 0.2f;
static constexpr float AimBeyond = 0.1f;
static constexpr float YellowAimAbove = 0.2f;

static constexpr float CaptureHeight = -0.3f;
static constexpr float CaptureSide = 0.5f;
static constexpr float BeamSeconds = 8;
static constexpr float BeamGrowth = 0.015f; ///< a step
static constexpr float BeamEnd = 0.6f;
static constexpr float BeamCatches = 0.5f; ///< from this length on
static constexpr float BeamReach = 0.4f; ///< to each side

static constexpr float FireAbove = -0.4f;
static constexpr float FireSeconds = 0.25f;
static constexpr float FireSpeedSpread = 0.15f;
static constexpr float MaxTurn = 0.3f; ///< a step
static constexpr float Jump = 0.5f; ///< nobody flies so far in a step: it came back from above

/// Radians, clockwise from up.
static float headingOf(const zqVec2& way)
{
    return zqMaths::Pi / 2 - std::atan2(way.y, way.x);
}

void zqFormationPlayer::resetPosition(Stage next)
{
    stage = next;
    position = Start;
    velocity = {};
    spin = 0;
}

zqFormationEnemy::zqFormationEnemy(Kind kind, Role role, const CSPLine& path, const zqVec2& home, float delay)
    : kind(kind)
    , role(role)
    , hitPoints(kind == Boss ? 2 : 1)
    , position(Above)
    , m_path(&path)
    , m_pathTime(delay - HeadStart)
    , m_home(home)
    , m_target(home)
{
}

int zqFormationEnemy::points() const
{
    return kind == Boss ? 100 : kind == Red ? 50 : 35;
}

bool zqFormationEnemy::isOnPath() const
{
    return m_pathTime < float(m_path->keys().size() - 1);
}

void zqFormationEnemy::step(zqFormationSquad& squad, zqFormationPlayer& player)
{
    if (role == Flyer && !isOnPath()) {
        dead = true;
        return;
    }
    const zqVec2 before = position;
    if (isOnPath())
        m_pathTime += squad.animSpeed * StepSeconds;
    if (role == Diver && m_pathTime >= DiverBegin && !isAttacking && player.isTarget())
        attack(squad, player);
    if (squad.entering == 0) {
        beam(squad, player);
        decide(squad, player);
    }
    if (isAttacking)
        fire(squad, player);

    if (isOnPath())
        followPath();
    else
        fly(squad.speed * StepSeconds);
    velocity = position - before;
    if (velocity.magnitude() > Jump)
        velocity = {};
}

// Dives

void zqFormationEnemy::decide(zqFormationSquad& squad, const zqFormationPlayer& player)
{
    if (role == Flyer || isAttacking || squad.attacking >= squad.maxAttack || !player.isTarget())
        return;
    if (holdsShip || zqRandomGenerator::instance()->generate(1, AttackChance) == 1)
        attack(squad, player);
}

void zqFormationEnemy::attack(zqFormationSquad& squad, const zqFormationPlayer& player)
{
    ++squad.attacking;
    squad.hasDived = isAttacking = true;
    const zqVec2 aim = player.position + zqVec2(randRange(-AimSpread, AimSpread), 0);
    m_target = aim + (aim - position).normalize() * AimBeyond;
    if (role == Diver)
        return;
    if (kind == Yellow)
        m_target.y += YellowAimAbove;
    if (kind != Boss || holdsShip || player.stage != zqFormationPlayer::Free || player.ships != 1 || squad.isCapturing)
        return;
    squad.isCapturing = isCapturing = true;
    m_target = {std::clamp(m_target.x, -CaptureSide, CaptureSide), CaptureHeight};
}

void zqFormationEnemy::fire(zqFormationSquad& squad, const zqFormationPlayer& player)
{
    m_sinceShot += StepSeconds;
    if (position.y <= FireAbove || m_hasFired || m_sinceShot <= FireSeconds || !player.isTarget()
        || int(squad.shots.size()) >= squad.maxFire)
        return;
    m_sinceShot = 0;
    const zqVec2 muzzle = position + zqVec2(squad.offset, 0);
    const float speed = squad.fireSpeed + randRange(0, FireSpeedSpread);
    squad.shots.push_back({muzzle, (player.position - muzzle).normalize() * speed});
    m_hasFired = int(squad.shots.size()) >= squad.maxFire;
}

// The beam

/// It stays open as long as the ship is near, and a while longer.
void zqFormationEnemy::beam(zqFormationSquad& squad, zqFormationPlayer& player)
{
    if (!isBeaming())
        return;
    if (beamLength < BeamEnd)
        beamLength += BeamGrowth;
    if (player.stage == zqFormationPlayer::Pulled)
        return;
    const bool isNear = std::fabs(player.position.x - position.x - squad.offset) < BeamReach;
    if (isNear && beamLength >= BeamCatches && player.ships > 0) {
        squad.hasCaught = isPulling = true;
        player.stage = zqFormationPlayer::Pulled;
    } else if (!isNear) {
        beamSeconds -= StepSeconds;
        if (!isBeaming())
            giveUpCapture();
    }
}

void zqFormationEnemy::giveUpCapture()
{
    beamSeconds = 0;
    isCapturing = isPulling = false;
    m_target = m_home;
}

void zqFormationEnemy::takeShip()
{
    giveUpCapture();
    holdsShip = m_isReturning = true;
}

// Flight

void zqFormationEnemy::followPath()
{
    if (m_pathTime <= PathBegin)
        return;
    const zqVec2 next = m_path->Point(m_pathTime);
    angle = headingOf(next - position);
    position = next;
}

/// Turns only so fast, so that dives curve. The angle counts whole turns: whoever circles round its target turns back
/// the other way, and gets there.
void zqFormationEnemy::fly(float way)
{
    const bool isSettled = !isEntering && !isAttacking;
    if (isSettled || isBeaming())
        return;
    const zqVec2 rest = m_target - position;
    const float distance = rest.magnitude();
    const float turn = headingOf(rest) - angle;
    angle += std::clamp(turn, -MaxTurn, MaxTurn);
    if (distance >= way)
        position += zqVec2(std::sin(angle), std::cos(angle)) * way;
    if (distance < 2 * way)
        arrive();
}

void zqFormationEnemy::arrive()
{
    position = m_target;
    if (role == Diver) {
        dead = true;
    } else if (isCapturing) {
        angle = zqMaths::Pi;
        beamSeconds = BeamSeconds;
        beamLength = 0;
    } else if (isEntering || m_isReturning) {
        angle = 0;
        isEntering = isAttacking = m_isReturning = m_hasFired = false;
    } else {
        if (kind != Yellow)
            position.y = ReturnHeight;
        m_target = m_home;
        m_isReturning = true;
    }
}
