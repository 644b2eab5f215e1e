#include "zqThrustArenaEnemies.h"

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"

static constexpr float Pi = zqMaths::Pi;

static constexpr float BulletSpeed = 0.75f;
static constexpr float BossBulletSpeed = 1.5f;
static constexpr float WanderingSpeed = 0.55f;
static constexpr float HuntingSpeed = 0.48f;
static constexpr float AvoiderDistance = 0.8f;
static constexpr int AvoiderPause = 60;
static constexpr int CrossPause = 30;
static constexpr int BossOnePause = 3;
static constexpr int BossTwoPause = 8;
static constexpr int BossHealth = 50;

static constexpr unsigned CalmColors[] = {0xFF00FF, 0x00FFFF, 0x00FF00, 0x0000FF, 0xFFFF00};
static constexpr unsigned ArmedColors[] = {0xFF0000, 0xFF7700};

zqThrustArenaEnemy::zqThrustArenaEnemy(const Kind& kind)
    : kind(kind)
    , health(kind.health)
    , color(kind.color)
{
}

zqVec2 zqThrustArenaEnemy::muzzle() const
{
    return position + polar(angle, kind.size.x / 2);
}

/// A straight line passes a box when its middle lies farther from it than the box reaches that way.
bool zqThrustArenaEnemy::isAimedAt(const zqRect& target) const
{
    const zqVec2 way = polar(angle);
    const zqVec2 offset = target.center() - muzzle();
    const float aside = std::abs(way.x * offset.y - way.y * offset.x);
    const float reach = (std::abs(way.y) * target.width() + std::abs(way.x) * target.height()) / 2;
    return aside <= reach && way.x * offset.x + way.y * offset.y >= 0;
}

void zqThrustArenaEnemy::fire(zqThrustArenaBullets& bullets, const zqVec2& from, float angle, float speed) const
{
    bullets.push_back({from, polar(angle, speed)});
}

zqVec2 zqThrustArenaEnemy::rim(float angle) const
{
    return position + zqVec2(std::cos(angle) * kind.size.x / 2, std::sin(angle) * kind.size.y / 2);
}

static int wandererPause()
{
    return zqRandomGenerator::instance()->generate(15, 60);
}

zqThrustArenaWanderer::zqThrustArenaWanderer(bool isArmed)
    : zqThrustArenaEnemy({"wanderer", {0.1f, 0.1f}, 1, 10, isArmed ? pick(ArmedColors) : pick(CalmColors)})
    , m_isArmed(isArmed)
    , m_untilShot(wandererPause())
{
    angle = randRange(0, 2 * Pi);
}

/// It turns back where the edge of the arena stopped it.
void zqThrustArenaWanderer::step(const zqVec2&, zqThrustArenaBullets& bullets)
{
    m_wobble += (randRange(0, 1) < 0.5f ? 0.12f : -0.12f) * Pi;
    angle += std::cos(m_wobble) * 0.02f * Pi;
    if (velocity.x == 0 || velocity.y == 0)
        angle += Pi;
    velocity = polar(angle, WanderingSpeed);
    if (!m_isArmed || --m_untilShot > 0)
        return;
    m_untilShot = wandererPause();
    fire(bullets, rim(angle), angle, BulletSpeed);
}

zqThrustArenaChaser::zqThrustArenaChaser()
    : zqThrustArenaEnemy({"chaser", {0.12f, 0.06f}, 1, 30, 0xFF7733})
{
}

void zqThrustArenaChaser::step(const zqVec2& ship, zqThrustArenaBullets&)
{
    angle = (ship - position).toRadians();
    velocity = (ship - position).normalize() * HuntingSpeed;
}

zqThrustArenaAvoider::zqThrustArenaAvoider()
    : zqThrustArenaEnemy({"avoider", {0.12f, 0.06f}, 1, 30, 0x33FF77})
    , m_untilShot(AvoiderPause)
{
}

void zqThrustArenaAvoider::step(const zqVec2& ship, zqThrustArenaBullets& bullets)
{
    angle = (ship - position).toRadians();
    const bool isFar = ship.distance(position) > AvoiderDistance;
    velocity = isFar ? polar(angle, HuntingSpeed) : zqVec2();
    if (!isFar && --m_untilShot > 0)
        return;
    m_untilShot = AvoiderPause;
    if (!isFar)
        fire(bullets, position, angle, HuntingSpeed);
}

zqThrustArenaLaserGun::zqThrustArenaLaserGun(const Kind& kind, const Times& times)
    : zqThrustArenaEnemy(kind)
    , m_times(times)
{
}

void zqThrustArenaLaserGun::step(const zqVec2&, zqThrustArenaBullets&)
{
    if (--m_untilNext > 0)
        return;
    switch (laser) {
    case Laser::Off:
        laser = Laser::Charging;
        m_untilNext = m_times.charging;
        break;
    case Laser::Charging:
        laser = Laser::Firing;
        m_untilNext = m_times.firing;
        break;
    case Laser::Firing:
        laser = Laser::Off;
        m_untilNext = m_times.waiting;
        break;
    }
}

zqThrustArenaSniper::zqThrustArenaSniper()
    : zqThrustArenaLaserGun({"sniper", {0.08f, 0.08f}, 3, 10, 0xFF7733}, {60, 240, 30})
{
}

void zqThrustArenaSniper::step(const zqVec2& ship, zqThrustArenaBullets& bullets)
{
    zqThrustArenaLaserGun::step(ship, bullets);
    angle = (ship - position).toRadians();
}

zqThrustArenaLaserWall::zqThrustArenaLaserWall(float angle)
    : zqThrustArenaLaserGun({"laserWall", {0.1f, 0.06f}, 5, 10, 0x00CC00}, {150, 90, 60})
{
    this->angle = angle;
}

zqThrustArenaCrossShooter::zqThrustArenaCrossShooter()
    : zqThrustArenaEnemy({"crossShooter", {0.15f, 0.15f}, 10, 10, 0x990099})
    , m_untilShot(CrossPause)
{
}

/// The body eases after the cross that it fires next.
void zqThrustArenaCrossShooter::step(const zqVec2&, zqThrustArenaBullets& bullets)
{
    if (--m_untilShot <= 0) {
        m_untilShot = CrossPause;
        m_targetAngle += Pi / 4;
        for (int i = 0; i < 4; ++i) {
            const float way = angle + Pi / 4 + float(i) * Pi / 2;
            fire(bullets, rim(way), way, BulletSpeed);
        }
    }
    angle = 0.8f * angle + 0.2f * m_targetAngle;
}

/// 0 for a new boss, 1 for one that is nearly destroyed.
static float fury(int health)
{
    return 1 - float(health) / BossHealth;
}

zqThrustArenaBossOne::zqThrustArenaBossOne()
    : zqThrustArenaEnemy({"bossOne", {1, 0.3f}, BossHealth, 100, 0})
{
}

void zqThrustArenaBossOne::step(const zqVec2&, zqThrustArenaBullets& bullets)
{
    m_sweep += (0.5f * fury(health) + 0.3f) * Pi * zqThrustArenaBullet::StepSeconds;
    if (--m_untilShot > 0)
        return;
    m_untilShot = BossOnePause;
    fire(bullets, position, (std::cos(m_sweep) + 3) * Pi / 2, BossBulletSpeed);
}

zqThrustArenaBossTwo::zqThrustArenaBossTwo()
    : zqThrustArenaEnemy({"bossTwo", {0.5f, 0.5f}, BossHealth, 100, 0})
{
}

void zqThrustArenaBossTwo::step(const zqVec2&, zqThrustArenaBullets& bullets)
{
    m_sweep += (0.2f * fury(health) + 0.1f) * Pi * zqThrustArenaBullet::StepSeconds;
    if (--m_untilShot > 0)
        return;
    m_untilShot = BossTwoPause;
    const float way = std::cos(m_sweep) * 2 * Pi;
    fire(bullets, position, way, BossBulletSpeed);
    fire(bullets, position, way + Pi, BossBulletSpeed);
}
