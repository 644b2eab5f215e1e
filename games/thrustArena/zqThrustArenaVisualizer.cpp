#include "zqThrustArenaVisualizer.h"

#include "zqColorUtil.h"
#include "zqGameCamera.h"

#include <climits>

static constexpr float Step = zqThrustArenaBullet::StepSeconds;
static constexpr float StepsPerSecond = 1 / Step;
static const zqVec2 Arena{3.2f, 2.8f};
static const zqVec2 ShipSize{0.15f, 0.1f};
static constexpr int Stars = 15;
static constexpr int OpeningSteps = 90;
static constexpr int StepsBetweenShots = 3;
static constexpr float ShotSpeed = 1.5f;
static constexpr int StepsBetweenShotSounds = 6;
static constexpr float SafeSeconds = 5; ///< after a lost life
static constexpr float LaserLength = 5;
static constexpr float CaptionHeight = 0.75f;
static constexpr float ScoreHeight = 0.56f; ///< at the end

namespace {
/// Who comes up to a number of kills, and how many there are at a time.
struct Wave
{
    int kills;
    int enemies;
    float wanderers, armedWanderers, chasers, avoiders; ///< their parts; the rest are snipers
};
} // namespace
static constexpr Wave Waves[] = {
    {4, 10, 1, 0, 0, 0},
    {29, 8, 0.5f, 0.5f, 0, 0},
    {49, 5, 0.2f, 0.6f, 0.2f, 0},
    {54, 1, 0, 0, 0, 0},
    {99, 6, 0, 0, 0.9f, 0.1f},
    {149, 8, 0, 0, 0.8f, 0.2f},
    {INT_MAX, 10, 0, 0.5f, 0.2f, 0.2f},
};
static constexpr int LastWaveBegin = 150;
static constexpr int KillsPerEnemy = 20; ///< by which the last wave grows

static const Wave& waveAt(int kills)
{
    return *std::find_if(std::begin(Waves), std::end(Waves), [kills](const Wave& wave) { return kills <= wave.kills; });
}

static size_t enemiesAt(int kills)
{
    return size_t(waveAt(kills).enemies + std::max(kills - LastWaveBegin, 0) / KillsPerEnemy);
}

zqThrustArenaVisualizer::zqThrustArenaVisualizer()
    : zqArcadeEngine(QString(), Step)
{
    addSound(ThrustSound, "thrustarena/gwfly", 0.25f);
    addSound(ShotSound, "thrustarena/gwbullet", 0.25f);
    addSound(EnemyShotSound, "thrustarena/gwbulletenemy");
    addSound(LostLifeSound, "thrustarena/gwexplosion");
    addSound(KillSound, "thrustarena/gwexplosionenemy");
    addSound(LaserSound, "thrustarena/gwlaser", 0.25f);
    addSound(ChargeSound, "thrustarena/gwlasercharge", 0.25f);
    addSound(HitSound, "thrustarena/gwhit");
}

void zqThrustArenaVisualizer::load()
{
    m_images.load(":/thrustArena/pictures.txt");
    m_stars = zqStarField(Stars, {0, 0, Arena.x, Arena.y});
}

QString zqThrustArenaVisualizer::scoreText() const
{
    return m_match.steps > 0 ? tr("Score: %1").arg(m_match.score) : QString();
}

void zqThrustArenaVisualizer::startMatch()
{
    m_match = {};
    m_captions.setHeight(CaptionHeight);
    getReady();
}

void zqThrustArenaVisualizer::onGamePlay()
{
    if (state() == ZqGameState::Paused)
        getReady();
}

void zqThrustArenaVisualizer::getReady()
{
    constexpr float Seconds = OpeningSteps * Step;
    protectShip(Seconds);
    m_captions.accompany().show(tr("Ready!"), tr("Lives: %1").arg(m_match.lives), Seconds);
}

void zqThrustArenaVisualizer::step()
{
    if (++m_match.steps == OpeningSteps)
        sendEnemies();
    flyShip();
    moveEnemies();
    moveBullets();
    hitEnemy();
    hitShip();
    removeDead(m_match.bullets);
    holdLaserSounds();
}

// What comes

void zqThrustArenaVisualizer::add(Enemy enemy, const zqVec2& fromMiddle)
{
    enemy->position = m_match.middle + fromMiddle;
    m_match.enemies.push_back(std::move(enemy));
}

/// Anywhere in the arena where the player doesn't see it appear.
zqVec2 zqThrustArenaVisualizer::outsidePicture() const
{
    zqVec2 place;
    zqVec2 fromShip;
    do {
        place = {randRange(-Arena.x / 2, Arena.x / 2), randRange(-Arena.y / 2, Arena.y / 2)};
        fromShip = m_match.middle + place - m_match.place;
    } while (std::max(std::abs(fromShip.x), std::abs(fromShip.y)) < 1);
    return place;
}

void zqThrustArenaVisualizer::addAnyEnemy()
{
    const Wave& wave = waveAt(m_match.kills);
    float chance = randRange(0, 1);
    const auto isChosen = [&chance](float part) {
        chance -= part;
        return chance < 0;
    };
    Enemy enemy;
    if (isChosen(wave.wanderers))
        enemy = std::make_unique<zqThrustArenaWanderer>(false);
    else if (isChosen(wave.armedWanderers))
        enemy = std::make_unique<zqThrustArenaWanderer>(true);
    else if (isChosen(wave.chasers))
        enemy = std::make_unique<zqThrustArenaChaser>();
    else if (isChosen(wave.avoiders))
        enemy = std::make_unique<zqThrustArenaAvoider>();
    else
        enemy = std::make_unique<zqThrustArenaSniper>();
    add(std::move(enemy), outsidePicture());
}

void zqThrustArenaVisualizer::sendEnemies()
{
    constexpr float Up = zqMaths::Pi / 2;
    const auto addWall = [this](const zqVec2& place, float angle) {
        add(std::make_unique<zqThrustArenaLaserWall>(angle), place);
    };
    const auto addCrossShooter = [this](float x) {
        add(std::make_unique<zqThrustArenaCrossShooter>(), {x, 0});
        protectShip(2);
    };
    switch (m_match.kills) {
    case 20:
        addWall({0, Arena.y / 2}, -Up);
        break;
    case 30:
    case 100:
        addCrossShooter(0);
        break;
    case 50:
        addWall({0, -Arena.y / 2}, Up);
        addWall({-Arena.x / 2, 0}, 0);
        break;
    case 120:
        return beginBoss(std::make_unique<zqThrustArenaBossOne>(), {0, Arena.y / 2}, zqMaths::Pi, {});
    case 150:
        addCrossShooter(-0.5f);
        addCrossShooter(0.5f);
        break;
    case 250:
        return beginBoss(std::make_unique<zqThrustArenaBossTwo>(), {0, 0.5f}, Up, {0, -1});
    default:
        break;
    }
    while (m_match.enemies.size() < enemiesAt(m_match.kills))
        addAnyEnemy();
}

/// All others are gone, and the arena moves to where the ship is.
void zqThrustArenaVisualizer::beginBoss(
    Enemy boss, const zqVec2& fromMiddle, float shipAngle, const zqVec2& shipFromMiddle)
{
    m_match.enemies.clear();
    m_match.bullets.clear();
    m_match.ship.angle = shipAngle;
    m_match.middle = m_match.place - shipFromMiddle;
    protectShip(4);
    m_captions.accompany().show(tr("WARNING"), {}, 2);
    add(std::move(boss), fromMiddle);
}

/// A longer protection stays.
void zqThrustArenaVisualizer::protectShip(float seconds)
{
    m_match.safeUntil = std::max(m_match.safeUntil, m_match.steps + int(seconds * StepsPerSecond));
}

// What moves

/// Into the arena; a speed against its edge ends there.
static void keepInside(zqVec2& place, zqVec2& velocity, const zqVec2& middle, const zqVec2& size)
{
    const auto keep = [](float& at, float& speed, float middle, float reach) {
        const float kept = std::clamp(at, middle - reach, middle + reach);
        if (kept != at)
            speed = 0;
        at = kept;
    };
    keep(place.x, velocity.x, middle.x, (Arena.x - size.x) / 2);
    keep(place.y, velocity.y, middle.y, (Arena.y - size.y) / 2);
}

void zqThrustArenaVisualizer::flyShip()
{
    Match& match = m_match;
    const bool isThrusting = m_keys.isHeld(Qt::Key_Up);
    m_soundEffects.hold(ThrustSound, isThrusting);
    match.ship.turn(-m_keys.turn(), Step);
    match.ship.fly(isThrusting, Step);
    zqVec2 velocity = match.ship.velocity();
    match.place += velocity * Step;
    keepInside(match.place, velocity, match.middle, {});

    if (--match.untilShot > 0 || !m_keys.isHeld(Qt::Key_Space))
        return;
    match.untilShot = StepsBetweenShots;
    const zqVec2 nose = match.ship.nose();
    match.bullets.push_back({match.place + nose * (ShipSize.x / 2), nose * ShotSpeed, true});
    m_soundEffects.play(ShotSound);
}

void zqThrustArenaVisualizer::moveEnemies()
{
    const size_t bullets = m_match.bullets.size();
    for (const Enemy& enemy : m_match.enemies) {
        enemy->position += enemy->velocity * Step;
        keepInside(enemy->position, enemy->velocity, m_match.middle, enemy->kind.size);
        enemy->step(m_match.place, m_match.bullets);
    }
    --m_match.untilShotSound;
    if (m_match.bullets.size() == bullets || m_match.untilShotSound > 0)
        return;
    m_match.untilShotSound = StepsBetweenShotSounds;
    m_soundEffects.play(EnemyShotSound);
}

void zqThrustArenaVisualizer::moveBullets()
{
    for (zqThrustArenaBullet& bullet : m_match.bullets) {
        bullet.position += bullet.velocity * Step;
        bullet.dead = --bullet.steps <= 0;
    }
}

// What is hit

static zqRect boxOf(const zqThrustArenaBullet& bullet)
{
    constexpr float Size = zqThrustArenaBullet::Size;
    return {bullet.position.x - Size / 2, bullet.position.y - Size / 2, Size, Size};
}

zqRect zqThrustArenaVisualizer::shipBox() const
{
    return {m_match.place.x - ShipSize.x / 2, m_match.place.y - ShipSize.y / 2, ShipSize.x, ShipSize.y};
}

/// One in a step, so that each number of kills has its turn. What it brings may empty every list.
void zqThrustArenaVisualizer::hitEnemy()
{
    std::vector<Enemy>& enemies = m_match.enemies;
    auto hit = enemies.end();
    zqThrustArenaBullet* bullet = findAlive(m_match.bullets, [&](const zqThrustArenaBullet& bullet) {
        hit = std::find_if(enemies.begin(), enemies.end(),
            [&](const Enemy& enemy) { return bullet.isFriendly && enemy->box().overlaps(boxOf(bullet)); });
        return hit != enemies.end();
    });
    if (!bullet)
        return;

    bullet->dead = true;
    zqThrustArenaEnemy& enemy = **hit;
    addExplosion(enemy.position - m_match.place, 0xFF7700, 0.2f);
    if (--enemy.health > 0) {
        m_soundEffects.play(HitSound);
        return;
    }
    m_match.score += enemy.kind.points;
    m_soundEffects.play(KillSound);
    enemies.erase(hit);
    ++m_match.kills;
    sendEnemies();
}

/// By bullets, which end there also when the ship is safe, by a chaser or by a laser.
void zqThrustArenaVisualizer::hitShip()
{
    const zqRect ship = shipBox();
    bool isHit = false;
    for (zqThrustArenaBullet& bullet : m_match.bullets)
        if (!bullet.isFriendly && !bullet.dead && boxOf(bullet).overlaps(ship))
            isHit = bullet.dead = true;
    for (const Enemy& enemy : m_match.enemies) {
        const bool isRammed = enemy->isRamming() && enemy->box().overlaps(ship);
        const bool isBurnt = enemy->laser == zqThrustArenaEnemy::Laser::Firing && enemy->isAimedAt(ship);
        isHit = isHit || isRammed || isBurnt;
    }
    if (isHit && !isSafe())
        loseLife();
}

/// The arena's border moves to where the ship is.
void zqThrustArenaVisualizer::loseLife()
{
    Match& match = m_match;
    m_soundEffects.play(LostLifeSound);
    if (--match.lives == 0) {
        addFireworks({}, 5);
        m_captions.setHeights(CaptionHeight, ScoreHeight);
        return endMatch(tr("Game over!"));
    }
    match.ship.angle = zqMaths::Pi / 2;
    match.middle = match.place;
    protectShip(SafeSeconds);
    m_captions.accompany().show(tr("Lives: %1").arg(match.lives), {}, 2);
}

void zqThrustArenaVisualizer::holdLaserSounds()
{
    const auto isAny = [this](zqThrustArenaEnemy::Laser laser) {
        return std::any_of(m_match.enemies.begin(), m_match.enemies.end(),
            [laser](const Enemy& enemy) { return enemy->laser == laser; });
    };
    m_soundEffects.hold(LaserSound, isAny(zqThrustArenaEnemy::Laser::Firing));
    m_soundEffects.hold(ChargeSound, isAny(zqThrustArenaEnemy::Laser::Charging));
}

// What is seen

void zqThrustArenaVisualizer::drawField(float)
{
    zqVec2 velocity = m_match.ship.velocity();
    zqVec2 place = m_match.place + velocity * (Step * ahead());
    keepInside(place, velocity, m_match.middle, {});
    const zqGameCamera camera(m_renderer, place);
    if (m_match.lives > 0)
        drawShip(place);
    drawBorder();
    if (m_match.steps > 0)
        m_stars.draw(m_renderer, place, Arena, m_match.middle);
    drawBullets();
    for (const Enemy& enemy : m_match.enemies)
        drawEnemy(*enemy);
}

/// Blinks while nothing can hit it.
void zqThrustArenaVisualizer::drawShip(const zqVec2& place)
{
    const int eighths = int(float(m_match.steps) * Step * 8);
    if (isSafe() && eighths % 2 == 1)
        return;
    const zqThrustShip& ship = m_match.ship;
    m_images.image("ship").draw(m_renderer, {place, ship.angle + ship.spin * Step * ahead()});
    if (m_keys.isHeld(Qt::Key_Up))
        drawFlame(m_renderer, place - ship.nose() * (ShipSize.x / 2), ship.nose(), 0.06f, 0.06f);
}

void zqThrustArenaVisualizer::drawBorder()
{
    const zqVec2 middle = m_match.middle;
    const zqVec2 reach = Arena / 2;
    const std::vector<zqVec2> corners{middle - reach, middle + zqVec2(reach.x, -reach.y), middle + reach,
        middle + zqVec2(-reach.x, reach.y), middle - reach};
    zqRainbow::drawLine(m_renderer, corners, -std::cos(float(m_match.steps) * Step), -2);
}

void zqThrustArenaVisualizer::drawBullets()
{
    for (const zqThrustArenaBullet& bullet : m_match.bullets) {
        const zqVec2 place = bullet.position + bullet.velocity * (Step * ahead());
        const unsigned color = bullet.isFriendly ? 0xFFFF00 : 0xFF7700;
        m_renderer->drawCircle(place.x, place.y, zqThrustArenaBullet::Size / 2, color);
    }
}

void zqThrustArenaVisualizer::drawEnemy(const zqThrustArenaEnemy& enemy)
{
    const unsigned color = enemy.color ? enemy.color : zqColorUtil::colorForStep(float(m_match.steps) * Step * 2, 0);
    m_images.image(enemy.kind.picture)
        .draw(m_renderer, {enemy.position + enemy.velocity * (Step * ahead()), enemy.angle}, color);
    if (enemy.laser != zqThrustArenaEnemy::Laser::Off)
        drawLaser(enemy);
}

/// It flickers while it charges.
void zqThrustArenaVisualizer::drawLaser(const zqThrustArenaEnemy& enemy)
{
    const bool isFiring = enemy.laser == zqThrustArenaEnemy::Laser::Firing;
    if (!isFiring && m_match.steps % 4 < 2)
        return;
    const zqVec2 from = enemy.muzzle();
    const zqVec2 to = from + polar(enemy.angle, LaserLength);
    const unsigned color = !isFiring ? 0xFFFFFF : randRange(0, 1) < 0.5f ? 0xFFFF00 : 0xFF0000;
    m_renderer->line(from.x, from.y, to.x, to.y, color);
}
