#include "zqTankDuelVisualizer.h"

#include "zqColorUtil.h"

// Laser units, seconds, radians.
static constexpr float Step = 1.0f / 60;
static constexpr float PlayerSpeed = 0.5f;
static constexpr float PlayerTurn = 1.1f * zqMaths::Pi;
static constexpr float PlayerHullLag = 0.908f; ///< a step
static constexpr float SecondsBetweenShots = 0.75f;
static constexpr float MissileSpeed = 1.2f;
static constexpr float MissileSeconds = 2;
static constexpr float MissileSize = 0.035f;
static constexpr float DasherSpeed = 0.5f;
static constexpr float DasherSeconds = 8;
static constexpr float DasherSize = 0.1f;
static constexpr float DasherStart = 1.1f; ///< beyond the edge of the picture
static constexpr float DasherEnd = 1.2f;
static constexpr float SecondsBetweenDashers = 10; ///< at level 1
static constexpr float SecondsBetweenWarnings = 0.25f;
static constexpr float CaptionHeight = 0.6f; ///< 0 bottom to 1 top
static constexpr float ScoreHeight = 0.03f; ///< below the walls
static constexpr float StickReverse = 0.5f; ///< of its speed forwards
static constexpr float WallTurns = 0.5f; ///< of the rainbow a second
static constexpr float RacingWallTurns = 2;
static constexpr unsigned PlayerColor = 0x00FF00;
static constexpr unsigned EnemyColor = 0xFF3300;

static zqRect square(const zqVec2& centre, float size)
{
    return {centre.x - size / 2, centre.y - size / 2, size, size};
}

zqTankDuelVisualizer::zqTankDuelVisualizer()
    : zqArcadeEngine(QString(), Step)
{
    addSound(ExplosionSound, "shexplosion");
    addSound(ShotSound, "shoot");
    addSound(WaveSound, "newlevel");
    addSound(WarningSound, "tankduelwarning", 0.3f);
    addSound(DasherSound, "tankdueldasherdestroyed");
    m_captions.setHeights(CaptionHeight, ScoreHeight);
}

QString zqTankDuelVisualizer::scoreText() const
{
    return state() == ZqGameState::Ready ? QString() : QString::number(m_match.score);
}

zqVec2 zqTankDuelVisualizer::Dasher::velocity() const
{
    return polar(angle, DasherSpeed);
}

void zqTankDuelVisualizer::load()
{
    m_images.load(":/tankDuel/pictures.txt");
}

void zqTankDuelVisualizer::startMatch()
{
    const float aim = m_match.player.aim;
    m_match = {};
    m_match.player.aim = aim;
    startWave();
    m_captions.interrupt().countDown(3);
}

/// The next wave of this maze, or the first one of the next maze.
void zqTankDuelVisualizer::startWave()
{
    if (++m_match.wave == int(maze().waves.size())) {
        m_match.wave = 0;
        ++m_match.level;
        m_match.player.position = maze().start;
    }
    const float level = float(m_match.wave) / float(maze().waves.size() - 1);
    for (const zqVec2& corner : maze().waves.begin()[m_match.wave])
        m_match.enemies.emplace_back(corner + zqTankDuelTank::Size / 2, level);
    m_soundEffects.play(WaveSound);
}

void zqTankDuelVisualizer::step()
{
    m_match.seconds += Step;
    m_match.raceSeconds -= Step;
    drivePlayer();
    for (zqTankDuelEnemy& enemy : m_match.enemies)
        if (enemy.hunt(m_match.player.position, maze(), Step))
            fire(enemy, false);
    sendDashers();
    flyDashers();
    flyMissiles();
    removeDead(m_match.dashers);
    removeDead(m_match.missiles);
    removeDead(m_match.enemies);

    if (m_match.lives <= 0)
        endMatch(tr("Game over!"));
    else if (m_match.enemies.empty())
        startWave();
}

void zqTankDuelVisualizer::drivePlayer()
{
    zqTankDuelTank& player = m_match.player;
    // Of two opposite keys the later one counts.
    const zqVec2 latest = m_keys.latestWay();
    player.aim -= PlayerTurn * (m_keys.x() != 0 ? m_keys.x() : latest.x) * Step;
    player.turnHull(PlayerHullLag);
    float drive = m_keys.y() != 0 ? m_keys.y() : latest.y;
    if (m_keys.y() < 0)
        drive = m_keys.y(StickReverse);
    const zqVec2 from = player.position;
    const zqVec2 to = from + polar(player.aim, PlayerSpeed * drive * Step);
    const zqVec2 edge = zqVec2(1, 1) - zqTankDuelTank::Size / 2;
    player.position = {std::clamp(to.x, -edge.x, edge.x), std::clamp(to.y, -edge.y, edge.y)};
    if (maze().hasWallAt(player.box()))
        player.position = from;
    player.velocity = (player.position - from) / Step;

    m_match.untilShot -= Step;
    if (m_keys.isHeld(Qt::Key_Space) && m_match.untilShot <= 0) {
        m_match.untilShot = SecondsBetweenShots;
        fire(player, true);
    }
}

void zqTankDuelVisualizer::fire(const zqTankDuelTank& tank, bool isPlayers)
{
    const zqVec2 velocity = polar(tank.aim, MissileSpeed);
    m_match.missiles.push_back({tank.muzzle(), velocity, isPlayers, MissileSeconds});
    m_soundEffects.play(ShotSound);
}

/// One at a time, from any edge, the sooner the higher the level.
void zqTankDuelVisualizer::sendDashers()
{
    if (!m_match.dashers.empty()) {
        m_match.untilWarning -= Step;
        if (m_match.untilWarning <= 0) {
            m_match.untilWarning = SecondsBetweenWarnings;
            m_soundEffects.play(WarningSound);
        }
        return;
    }
    m_match.untilDasher -= Step;
    if (m_match.untilDasher > 0)
        return;
    m_match.untilDasher = SecondsBetweenDashers / float(m_match.level);
    const float along = randRange(-DasherStart, DasherStart);
    const zqVec2 places[]{{along, DasherStart}, {along, -DasherStart}, {DasherStart, along}, {-DasherStart, along}};
    const zqVec2 place = pick(places);
    m_match.dashers.push_back({place, (m_match.player.position - place).toRadians()});
}

void zqTankDuelVisualizer::flyDashers()
{
    for (Dasher& dasher : m_match.dashers) {
        dasher.position += dasher.velocity() * Step;
        dasher.age += Step;
        dasher.dead = dasher.age >= DasherSeconds || std::abs(dasher.position.x) >= DasherEnd
            || std::abs(dasher.position.y) >= DasherEnd;
        if (!dasher.dead && m_match.player.box().overlaps(square(dasher.position, DasherSize))) {
            dasher.dead = true;
            hitPlayer();
        }
    }
}

void zqTankDuelVisualizer::flyMissiles()
{
    for (Missile& missile : m_match.missiles) {
        missile.position += missile.velocity * Step;
        missile.secondsLeft -= Step;
        missile.dead = missile.secondsLeft <= 0;
        const zqRect box = square(missile.position, MissileSize);
        if (maze().hasWallAt(box)) {
            missile.dead = true;
            addExplosion(missile.position, 0xFF7700, 0.1f);
            m_soundEffects.play(ExplosionSound);
        } else if (missile.isPlayers) {
            hitEnemies(missile);
        } else if (m_match.player.box().overlaps(box)) {
            missile.dead = true;
            hitPlayer();
        }
    }
}

void zqTankDuelVisualizer::hitEnemies(Missile& missile)
{
    const zqRect box = square(missile.position, MissileSize);
    if (auto* enemy = findAlive(m_match.enemies, [&](const auto& enemy) { return enemy.box().overlaps(box); })) {
        enemy->dead = missile.dead = true;
        m_match.score += 100;
        m_match.raceSeconds = 0.5f;
        burst(enemy->position);
    } else if (auto* dasher = findAlive(m_match.dashers,
                   [&](const auto& dasher) { return square(dasher.position, DasherSize).overlaps(box); })) {
        dasher->dead = missile.dead = true;
        m_match.score += 500;
        m_match.raceSeconds = 1.5f;
        burst(dasher->position);
        m_soundEffects.play(DasherSound);
    }
}

void zqTankDuelVisualizer::hitPlayer()
{
    burst(m_match.player.position);
    --m_match.lives;
}

void zqTankDuelVisualizer::burst(const zqVec2& place)
{
    addFireworks(place, 5);
    m_soundEffects.play(ExplosionSound);
}

void zqTankDuelVisualizer::drawField(float)
{
    const float soon = ahead() * Step;
    const float hue = m_match.seconds * (m_match.raceSeconds > 0 ? RacingWallTurns : WallTurns);

    if (m_match.lives > 0)
        drawTank(m_match.player, PlayerColor);
    for (const zqTankDuelMaze::Outline& outline : maze().outlines)
        drawWall(outline, hue);
    for (const Missile& missile : m_match.missiles)
        m_images.image("missile").draw(m_renderer, {missile.position + missile.velocity * soon},
            missile.isPlayers ? zqColorUtil::colorForStep(missile.secondsLeft / MissileSeconds, 0) : 0xFF0000);
    for (const zqTankDuelEnemy& enemy : m_match.enemies)
        drawTank(enemy, EnemyColor);
    for (const Dasher& dasher : m_match.dashers)
        m_images.image("dasher").draw(m_renderer, {dasher.position + dasher.velocity() * soon, dasher.angle},
            zqColorUtil::colorForStep(dasher.age, 0));
}

/// From corner to corner its colour goes on from the first to the last.
void zqTankDuelVisualizer::drawWall(const zqTankDuelMaze::Outline& outline, float hue)
{
    const unsigned from = zqColorUtil::colorForStep(0, -hue - outline.hue);
    const unsigned to = zqColorUtil::colorForStep(0, -hue - outline.hue - outline.turns);
    const float step = 1 / float(outline.points.size() - 1);
    float part = 0;
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : outline.points) {
        m_renderer->vertex(corner.x, corner.y, zqColorUtil::mix(from, to, part));
        part += step;
    }
    m_renderer->end();
}

void zqTankDuelVisualizer::drawTank(const zqTankDuelTank& tank, unsigned color)
{
    const zqVec2 position = tank.position + tank.velocity * (ahead() * Step);
    m_images.image("hull").draw(m_renderer, {position, tank.hull}, color);
    m_images.image("barrel").draw(m_renderer, {position, tank.aim});
}
