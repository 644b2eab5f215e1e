#include "zqAdventureGameElement.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqVectorImages.h"

#include <algorithm>

// Distances in laser units.
static constexpr float Near = 0.1f; ///< counts as there
static constexpr float InLine = 0.01f; ///< the same for an archer
static constexpr float BulletSpeed = 0.04f; ///< a step
static constexpr float BowHeight = 0.09f;
static constexpr float FarthestWalk = 0.75f;
static constexpr float FarthestFlight = 0.95f;
static constexpr float Edge = 0.9f;

static constexpr int RestSteps = 60;
static constexpr int HalfSecond = 15;
static constexpr int LongestAim = 6; ///< half seconds
static constexpr int HurtSteps = 8;

using Kind = zqAdventureKind;
using Bullet = zqAdventureBullet;

// Sign, behaviour, picture, box, speed, hit points, damage, steps between attacks, shot.
static constexpr Kind Kinds[] = {
    {'^', Kind::Stairs, "stairs", {-0.15f, 0, 0.3f, 0.28f}},
    {'k', Kind::Item, "key", {-0.02f, 0, 0.05f, 0.1f}},
    {'!', Kind::Item, "sword", {-0.02f, 0, 0.04f, 0.11f}},
    {'*', Kind::Item, "wand", {-0.02f, 0, 0.03f, 0.02f}},
    {'q', Kind::Item, "princess", {-0.02f, 0, 0.05f, 0.1f}},
    {'J', Kind::Chase, "slime", {-0.07f, 0, 0.14f, 0.11f}, 0.005f, 6, 1, 30, Bullet::Spark},
    {'A', Kind::WanderAndSpit, "ant", {-0.08f, 0, 0.21f, 0.11f}, 0.012f, 4, 1, 60, Bullet::Acid},
    {'R', Kind::Charge, "rat", {-0.09f, 0, 0.17f, 0.07f}, 0.02f, 4, 1, 30},
    {'B', Kind::FlyToTheEdges, "bat", {-0.11f, 0, 0.21f, 0.1f}, 0.015f, 2, 1, 60, Bullet::Shriek},
    {'S', Kind::Chase, "snake", {-0.08f, 0, 0.15f, 0.07f}, 0.007f, 1, 2, 90},
    {'X', Kind::LineUpAndShoot, "skeleton", {-0.03f, 0, 0.06f, 0.19f}, 0.008f, 5, 1, 30, Bullet::Arrow},
};

const zqAdventureKind* zqAdventureKind::of(char symbol)
{
    const auto* const found = std::find_if(
        std::begin(Kinds), std::end(Kinds), [symbol](const Kind& kind) { return kind.symbol == symbol; });
    return found == std::end(Kinds) ? nullptr : found;
}

void zqAdventureBullet::draw(zqRendererOpenlase* renderer, const zqVectorImages& images, float ahead) const
{
    static constexpr const char* Pictures[] = {"spark", "arrow", "acid", "shriek"};
    images.image(Pictures[type])
        .draw(renderer, {position + vectorOf(way) * (speed * ahead), -float(way) * zqMaths::Pi / 2});
}

zqAdventureGameElement::zqAdventureGameElement(const zqAdventureKind& kind, const zqVec2& place, zqCell mapCell)
    : kind(&kind)
    , position(place)
    , mapCell(mapCell)
    , hitPoints(kind.hitPoints)
{
}

std::optional<zqAdventureBullet> zqAdventureGameElement::update(const zqVec2& hero)
{
    m_hurtTimer = std::max(0, m_hurtTimer - 1);
    m_attackTimer = std::max(0, m_attackTimer - 1);
    const float before = position.x;
    const std::optional<int> way = act(hero);
    m_looksRight = !isMonster() || position.x > before;
    if (!way || !attacks())
        return {};
    const zqVec2 muzzle(0, kind->bullet == Bullet::Arrow ? BowHeight : 0);
    return Bullet{kind->bullet, position + muzzle, *way, BulletSpeed};
}

bool zqAdventureGameElement::attacks()
{
    if (m_attackTimer > 0)
        return false;
    m_attackTimer = kind->attackSteps;
    return true;
}

void zqAdventureGameElement::hurt(int points)
{
    hitPoints -= points;
    m_hurtTimer = HurtSteps;
}

/// Towards the hero, from above or below him or from the side.
static int wayTo(const zqVec2& hero, const zqVec2& from, bool isUpright)
{
    if (isUpright)
        return from.y > hero.y ? WayDown : WayUp;
    return from.x >= hero.x ? WayLeft : WayRight;
}

/// Where it shoots, if it wants to.
std::optional<int> zqAdventureGameElement::act(const zqVec2& hero)
{
    switch (kind->behaviour) {
    case Kind::Stairs:
    case Kind::Item:
        break;
    case Kind::Chase:
        approach(hero);
        break;
    case Kind::WanderAndSpit:
        return wander();
    case Kind::FlyToTheEdges:
        return fly(hero);
    case Kind::LineUpAndShoot:
        return lineUp(hero);
    case Kind::Charge:
        charge(hero);
        break;
    }
    return {};
}

/// Walks anywhere, spits, rests, spits again.
std::optional<int> zqAdventureGameElement::wander()
{
    const auto anyWay = [] {
        return zqRandomGenerator::instance()->generate(0, WayCount - 1);
    };
    if (m_waitTimer > 0)
        return --m_waitTimer == 0 ? std::optional<int>(anyWay()) : std::nullopt;
    if (!m_target)
        m_target = zqVec2(randRange(-FarthestWalk, FarthestWalk), randRange(-FarthestWalk, FarthestWalk));
    if (approach(*m_target))
        return {};
    rest();
    return anyWay();
}

/// From wall to wall, shrieking when the hero is straight below, above or beside.
std::optional<int> zqAdventureGameElement::fly(const zqVec2& hero)
{
    if (m_waitTimer > 0) {
        --m_waitTimer;
        return {};
    }
    if (!m_target) {
        m_target = zqVec2(randRange(-FarthestFlight, FarthestFlight), randRange(-FarthestFlight, FarthestFlight));
        const int side = zqRandomGenerator::instance()->generate(0, WayCount - 1);
        const zqVec2 out = vectorOf(side) * Edge;
        (side == WayUp || side == WayDown ? m_target->y : m_target->x) = out.x + out.y;
    }
    if (!approach(*m_target))
        rest();
    const bool isUpright = std::fabs(position.x - hero.x) < Near;
    if (isUpright || std::fabs(position.y - hero.y) < Near)
        return wayTo(hero, position, isUpright);
    return {};
}

/// Rests, then walks the shorter way into the hero's row or column and shoots along it.
std::optional<int> zqAdventureGameElement::lineUp(const zqVec2& hero)
{
    if (m_waitTimer > 0) {
        if (--m_waitTimer > 0)
            return {};
        m_target = hero;
        m_isInHisRow = std::fabs(position.y - hero.y) <= std::fabs(position.x - hero.x);
    } else if (!m_target) {
        m_waitTimer = zqRandomGenerator::instance()->generate(0, LongestAim) * HalfSecond;
    } else if (m_isInHisRow ? !approach(position.y, m_target->y, InLine) : !approach(position.x, m_target->x, InLine)) {
        m_target.reset();
        return wayTo(hero, position, !m_isInHisRow);
    }
    return {};
}

/// Runs to where the hero stood when it set off.
void zqAdventureGameElement::charge(const zqVec2& hero)
{
    if (m_waitTimer > 0) {
        --m_waitTimer;
        return;
    }
    if (!m_target)
        m_target = hero + zqVec2(0, Near);
    if (!approach(*m_target))
        rest();
}

/// A step along one axis; false once it is there.
bool zqAdventureGameElement::approach(float& coordinate, float goal, float near) const
{
    const float distance = goal - coordinate;
    if (std::fabs(distance) <= near)
        return false;
    coordinate += std::copysign(kind->speed, distance);
    return true;
}

bool zqAdventureGameElement::approach(const zqVec2& goal)
{
    const bool hasMovedAcross = approach(position.x, goal.x, Near);
    return approach(position.y, goal.y, Near) || hasMovedAcross;
}

void zqAdventureGameElement::rest()
{
    m_target.reset();
    m_waitTimer = RestSteps;
}

void zqAdventureGameElement::draw(zqRendererOpenlase* renderer, const zqVectorImages& images) const
{
    const zqPose pose{position, 0, {m_looksRight ? -1.0f : 1.0f, 1}};
    images.image(kind->picture).draw(renderer, pose, [this](unsigned color, const zqVec2&) {
        return color != 0 && isHurt() ? HurtColor : color;
    });
}
