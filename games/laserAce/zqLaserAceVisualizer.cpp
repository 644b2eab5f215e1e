#include "zqLaserAceVisualizer.h"

#include "zqLaserAceWaves.h"
#include "zqStreak.h"

#include <functional>

// Distances in laser units, speeds a step.
static constexpr float StepSeconds = 1.0f / 30;
static constexpr float CommandSeconds = 0.135f;

static constexpr float PlayerRadius = 0.08f;
static constexpr float PlayerSpeed = 0.04f;
static constexpr zqVec2 Start{0, -0.9f};
static constexpr float SideLimit = 0.88f;
static constexpr float HeightLimit = 0.92f;
static constexpr int SpawnProtection = 50;
static constexpr int PointsForLife = 8000;
static constexpr int SideShipLevel = 3;
static constexpr int BombLevel = 4;
static const std::vector<float> Guns[] = { // their places across the ship, by its power-up level
    {0}, {-0.05f, 0.05f}, {-0.1f, 0, 0.1f}, {-0.2f, -0.05f, 0.05f, 0.2f}, {-0.2f, -0.05f, 0.05f, 0.2f}};

static constexpr zqVec2 BulletVelocity{0, 0.085f};
static constexpr float EnemyBulletSpeed = 0.04f;
static constexpr float Slant = zqMaths::Pi / 6;
static constexpr int BossHitScore = 50;

static constexpr int SquadronSize = 5;
static constexpr int SquadronScore = 500;
static constexpr int PowerupScore = 1000;
static constexpr float PowerupSpeed = 0.01f;
static constexpr float PowerupReach = PlayerRadius + 0.06f;

// The carrier's bow
static constexpr float LanderStart = 4.2f;
static constexpr float LanderSpeed = 0.015f;
static constexpr float ScoreAbove = 0.25f;
static constexpr float LevelBelow = 0;
static constexpr float LevelAbove = -0.75f;

// Seconds after a death
static constexpr float UntilLives = 35 * StepSeconds;
static constexpr float LivesShown = 50 * StepSeconds;
static constexpr float LevelShown = 50 * StepSeconds;

static constexpr unsigned CaptionFoot = 0x00FF00;
static constexpr unsigned CaptionTop = 0xFFFF00;
static constexpr unsigned PlayerBulletColor = 0x0080FF;
static constexpr unsigned EnemyBulletColor = 0xFF4000;
static const std::vector<unsigned> SparkColors{0xFF0000, 0xFFFF00, 0xFF8000, 0x00FF00, 0xFFFFFF, 0xFF0000};

zqLaserAceVisualizer::zqLaserAceVisualizer()
    : zqArcadeEngine(tr("ZUDID OZO"), StepSeconds, 2)
{
    showScoreInPause();
    setMostSparks(25);
    addSound(IntroJingle, "laserAce/introJingle");
    addSound(BigExplosion, "laserAce/bigExplosion", 0.6f);
    addSound(BossJingle, "laserAce/bossJingle");
    addSound(Gun, "laserAce/gun", 0.3f);
    addSound(LevelBegin, "laserAce/levelBegin");
    addSound(LevelCompleteJingle, "laserAce/levelCompleteJingle");
    addSound(PowerupSound, "laserAce/powerup");
    addSound(SuperBossJingle, "laserAce/superBossJingle");
    m_captions.setColors(CaptionFoot, CaptionTop);
    m_captions.setHeights(0.6f, 0.4f);
}

void zqLaserAceVisualizer::load()
{
    m_images.load(":/laserAce/pictures.txt");
    m_scripts = zqLaserAceWaves::readScripts(":/laserAce/waves.txt");
}

void zqLaserAceVisualizer::startMatch()
{
    m_soundEffects.play(IntroJingle);
    m_match = {};
    setUpLevel();
    spawn();
}

QString zqLaserAceVisualizer::scoreText() const
{
    return state() == ZqGameState::Ready ? QString() : tr("Score %1").arg(m_match.score);
}

void zqLaserAceVisualizer::step()
{
    if (m_match.player.isAlive)
        feedWaves();
    m_match.lander = std::max(LanderGone, m_match.lander - LanderSpeed);
    movePlayer();
    shoot();
    dropBomb();
    movePlayerBullets();
    moveEnemies();
    moveBosses();
    moveEnemyBullets();
    movePowerups();
    earnLife();
}

// Waves and levels

void zqLaserAceVisualizer::setUpLevel()
{
    const int index = m_match.levelNumber - 1;
    const int count = std::max(1, int(m_scripts.size()));
    m_match.level = {};
    if (!m_scripts.empty())
        m_match.level.commands = zqLaserAceWaves::expand(m_scripts[size_t(index % count)], index / count);
}

void zqLaserAceVisualizer::feedWaves()
{
    Level& level = m_match.level;
    level.sinceCommand += StepSeconds;
    if (level.sinceCommand < CommandSeconds)
        return;
    level.sinceCommand -= CommandSeconds;
    if (level.commandIndex < level.commands.size())
        release(level.commands[level.commandIndex++]);
    else if (m_match.enemies.empty() && m_match.bosses.empty())
        endLevel();
}

void zqLaserAceVisualizer::release(char command)
{
    Level& level = m_match.level;
    switch (command) {
    case zqLaserAceWaves::Nothing:
        break;
    case zqLaserAceWaves::Squadron:
        level.squadronRemaining = SquadronSize;
        break;
    case zqLaserAceWaves::MiniBoss:
        m_match.bosses.push_back(zqLaserAceBoss::miniBoss());
        m_soundEffects.play(BossJingle);
        break;
    case zqLaserAceWaves::SuperBoss:
        m_match.bosses.push_back(zqLaserAceBoss::superBoss());
        m_soundEffects.play(SuperBossJingle);
        break;
    case zqLaserAceWaves::Lander:
        if (m_match.bosses.empty())
            makeLander();
        else
            level.pendingLander = true;
        break;
    default:
        m_match.enemies.push_back(zqLaserAceGameElement::launch(command, level.nextSlots));
    }
}

void zqLaserAceVisualizer::makeLander()
{
    m_match.level.pendingLander = false;
    m_match.lander = LanderStart;
    m_soundEffects.play(LevelCompleteJingle);
}

/// The carrier passes under the score and the number of the level that comes.
void zqLaserAceVisualizer::endLevel()
{
    const float bow = m_match.lander;
    if (bow > ScoreAbove) {
        announce(tr("SCORE"), QString::number(m_match.score));
        return;
    }
    if (bow > LevelAbove && bow <= LevelBelow) {
        announce(tr("LVL"), QString::number(m_match.levelNumber + 1));
        return;
    }
    announce({}, {});
    if (bow > LevelAbove)
        return;
    ++m_match.levelNumber;
    setUpLevel();
    m_soundEffects.play(LevelBegin);
}

void zqLaserAceVisualizer::announce(const QString& upper, const QString& lower)
{
    if (m_captions.text() != (upper + ' ' + lower).trimmed())
        m_captions.cover().show(upper, lower, 0);
}

// The ship

void zqLaserAceVisualizer::movePlayer()
{
    Player& player = m_match.player;
    if (!player.isAlive)
        return;
    const zqVec2 end = player.position + m_keys.latestWay() * PlayerSpeed;
    const zqVec2 reached(std::clamp(end.x, -SideLimit, SideLimit), std::clamp(end.y, -HeightLimit, HeightLimit));
    player.velocity = reached - player.position;
    player.position = reached;
    player.spawnProtection = std::max(0, player.spawnProtection - 1);
}

void zqLaserAceVisualizer::spawn()
{
    Player& player = m_match.player;
    player.isAlive = true;
    player.position = Start;
    player.spawnProtection = SpawnProtection;
}

void zqLaserAceVisualizer::handlePlayerDied()
{
    Player& player = m_match.player;
    if (player.spawnProtection > 0)
        return;
    --player.lives;
    player.isAlive = player.hasBomb = false;
    player.powerupLevel = 0;
    player.velocity = {};
    m_soundEffects.play(BigExplosion);
    m_captions.cover().wait(UntilLives).then([this] { showLives(); });
}

/// Shots that still flew may have earned another one.
void zqLaserAceVisualizer::showLives()
{
    m_captions.cover().show(tr("LIVES"), QString::number(m_match.player.lives), LivesShown).then([this] {
        comeBack();
    });
}

/// Unless that was the last life.
void zqLaserAceVisualizer::comeBack()
{
    if (m_match.player.lives > 0) {
        m_captions.cover().show(tr("LVL"), QString::number(m_match.levelNumber), LevelShown).then([this] { spawn(); });
        return;
    }
    m_match.enemies.clear(); // nobody hangs behind the score
    m_match.bosses.clear();
    m_match.enemyBullets.clear();
    endMatch(tr("GAME OVER"));
}

void zqLaserAceVisualizer::shoot()
{
    const bool isAsked = m_keys.take(Qt::Key_Space);
    const Player& player = m_match.player;
    if (!isAsked || !player.isAlive)
        return;
    for (const float gun : Guns[player.powerupLevel])
        m_match.playerBullets.push_back({player.position + zqVec2(gun, -0.03f), BulletVelocity});
    m_soundEffects.play(Gun);
}

/// It takes every plane, but neither bosses nor shots.
void zqLaserAceVisualizer::dropBomb()
{
    if (!m_keys.take(Qt::Key_B) || !m_match.player.hasBomb)
        return;
    m_match.player.hasBomb = false;
    for (const zqLaserAceGameElement& plane : m_match.enemies)
        makeParticleExplosionAt(plane.position);
    m_match.enemies.clear();
    m_soundEffects.play(BigExplosion);
}

void zqLaserAceVisualizer::addPoints(int points)
{
    m_match.score += points;
    m_match.extraLifeScore += points;
}

/// One at most in a step, however much it has paid.
void zqLaserAceVisualizer::earnLife()
{
    if (m_match.extraLifeScore <= PointsForLife)
        return;
    ++m_match.player.lives;
    m_match.extraLifeScore = 0;
}

// Shots and what they hit

static bool isInField(const zqVec2& place)
{
    return std::fabs(place.x) <= 1 && std::fabs(place.y) <= 1;
}

void zqLaserAceVisualizer::movePlayerBullets()
{
    for (Shot& shot : m_match.playerBullets) {
        const zqVec2 place = shot.position += shot.velocity;
        shot.dead = !isInField(place);
        if (shot.dead)
            continue;
        if (zqLaserAceGameElement* plane = findAlive(m_match.enemies, [&](const zqLaserAceGameElement& plane) {
                const zqVec2 off = plane.position - place;
                return std::max(std::fabs(off.x), std::fabs(off.y)) < plane.kind->radius;
            }))
            hit(*plane);
        else if (zqLaserAceBoss* boss
            = findAlive(m_match.bosses, [&](const zqLaserAceBoss& boss) { return boss.isHitAt(place); }))
            hit(*boss);
        else
            continue;
        shot.dead = true;
        makeParticleExplosionAt(place);
        m_soundEffects.play(BigExplosion);
    }
    removeDead(m_match.playerBullets);
    removeDead(m_match.enemies);
}

void zqLaserAceVisualizer::hit(zqLaserAceGameElement& plane)
{
    addPoints(plane.kind->hitScore);
    plane.dead = --plane.hitPoints <= 0;
    if (!plane.dead)
        return;
    addPoints(plane.killScore);
    if (!plane.kind->dropsPowerup || --m_match.level.squadronRemaining > 0)
        return;
    addPoints(SquadronScore);
    m_match.powerups.push_back({plane.position});
}

void zqLaserAceVisualizer::hit(zqLaserAceBoss& boss)
{
    addPoints(BossHitScore);
    boss.dead = --boss.hitPoints <= 0;
    if (boss.dead)
        addPoints(boss.killScore);
}

// The others

bool zqLaserAceVisualizer::ram(const zqVec2& place, float radius)
{
    const Player& player = m_match.player;
    if (!player.isAlive || player.position.distance(place) >= PlayerRadius + radius)
        return false;
    makeParticleExplosionAt(player.position);
    handlePlayerDied();
    return true;
}

void zqLaserAceVisualizer::moveEnemies()
{
    for (zqLaserAceGameElement& plane : m_match.enemies) {
        plane.update();
        plane.dead = plane.dead || ram(plane.position, plane.kind->radius);
        if (plane.dead || !plane.takeShot())
            continue;
        const bool isSlanted = zqRandomGenerator::instance()->generate(0, 1) == 1;
        fire(plane.position, isSlanted ? (plane.position.x < 0 ? Slant : -Slant) : 0);
    }
    removeDead(m_match.enemies);
}

void zqLaserAceVisualizer::moveBosses()
{
    for (zqLaserAceBoss& boss : m_match.bosses) {
        if (boss.dead)
            continue;
        boss.update();
        if (!boss.shotQueue.empty()) {
            const float side = m_match.player.position.x >= boss.position.x ? 1 : -1;
            const int spread = zqRandomGenerator::instance()->generate(0, 2);
            fire(boss.position + boss.shotQueue.front(), side * Slant * float(spread));
            boss.shotQueue.erase(boss.shotQueue.begin());
        }
        boss.dead = ram(boss.position, boss.radius);
    }
    removeDead(m_match.bosses);
    if (m_match.level.pendingLander && m_match.bosses.empty())
        makeLander();
}

/// Down, slanted counter-clockwise.
void zqLaserAceVisualizer::fire(const zqVec2& place, float slant)
{
    zqVec2 velocity(0, -EnemyBulletSpeed);
    velocity.rotate(slant);
    m_match.enemyBullets.push_back({place, velocity});
}

void zqLaserAceVisualizer::moveEnemyBullets()
{
    for (Shot& shot : m_match.enemyBullets) {
        shot.position += shot.velocity;
        shot.dead = !isInField(shot.position) || ram(shot.position, 0);
    }
    removeDead(m_match.enemyBullets);
}

void zqLaserAceVisualizer::movePowerups()
{
    Player& player = m_match.player;
    for (Powerup& powerup : m_match.powerups) {
        powerup.position.y -= PowerupSpeed;
        const zqVec2 off = powerup.position - player.position;
        const bool isCollected = player.isAlive && std::max(std::fabs(off.x), std::fabs(off.y)) < PowerupReach;
        powerup.dead = isCollected || powerup.position.y < -1.1f;
        if (!isCollected)
            continue;
        addPoints(PowerupScore);
        player.powerupLevel = std::min(player.powerupLevel + 1, BombLevel);
        player.hasBomb = player.hasBomb || player.powerupLevel == BombLevel;
        m_soundEffects.play(PowerupSound);
    }
    removeDead(m_match.powerups);
}

// The picture

void zqLaserAceVisualizer::makeParticleExplosionAt(const zqVec2& place)
{
    addSparks(place, 5, 2.3f, 0.15f, SparkColors, zqSparksEffect::Even);
}

void zqLaserAceVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    const float now = ahead();
    if (m_match.lander > LanderGone)
        m_images.image("lander").draw(m_renderer, {{0, m_match.lander - LanderSpeed * now}});
    if (m_match.player.isAlive)
        drawPlayer(m_match.player.position + m_match.player.velocity * now);
    drawEnemies();
    drawBullets();
    for (const Powerup& powerup : m_match.powerups)
        m_images.image("powerup").draw(m_renderer, {powerup.position - zqVec2(0, PowerupSpeed * now)});
}

void zqLaserAceVisualizer::drawPlayer(const zqVec2& place)
{
    const Player& player = m_match.player;
    const zqPaint paint = std::ref(player.shades);
    m_images.image("playerShip").draw(m_renderer, {place}, paint);
    if (player.powerupLevel < SideShipLevel)
        return;
    for (const float side : {-1.0f, 1.0f})
        m_images.image("sidePlayerShip").draw(m_renderer, {place, 0, {side, 1}}, paint);
}

void zqLaserAceVisualizer::drawEnemies()
{
    for (const zqLaserAceGameElement& plane : m_match.enemies) {
        if (plane.isComingFromBelow())
            drawWarning(plane.position, plane.heading, plane.kind->radius, plane.shades);
        else
            m_images.image(plane.kind->picture)
                .draw(m_renderer, {plane.position + plane.velocity * ahead(), plane.heading}, std::ref(plane.shades));
    }
    for (const zqLaserAceBoss& boss : m_match.bosses) {
        if (boss.isComingFromBelow())
            drawWarning(boss.position, zqMaths::Pi / 2, boss.upperHitBox.width() / 2, boss.shades);
        else
            m_images.image(boss.picture)
                .draw(m_renderer, {boss.position + boss.velocity * ahead()}, std::ref(boss.shades));
    }
}

/// An arrow that blinks at the edge of the picture where something comes in.
void zqLaserAceVisualizer::drawWarning(
    const zqVec2& place, float heading, float halfWidth, const zqLaserAceShades& shades)
{
    static constexpr float Edge = 0.98f;
    static constexpr float BlinkSeconds = 0.4f;
    if (std::fmod(m_seconds, BlinkSeconds) > BlinkSeconds * 0.6f)
        return;
    const zqVec2 foot(std::clamp(place.x, -Edge, Edge), std::clamp(place.y, -Edge, Edge));
    m_images.image("warning").draw(m_renderer, {foot, heading, {1, halfWidth}}, std::ref(shades));
}

/// All in one stroke.
void zqLaserAceVisualizer::drawBullets()
{
    m_renderer->begin(OL_POINTS);
    addBullets(m_match.playerBullets, PlayerBulletColor);
    addBullets(m_match.enemyBullets, EnemyBulletColor);
    m_renderer->end();
}

void zqLaserAceVisualizer::addBullets(const std::vector<Shot>& shots, unsigned color)
{
    for (const Shot& shot : shots)
        addSquare(m_renderer, shot.position + shot.velocity * ahead(), color);
}
