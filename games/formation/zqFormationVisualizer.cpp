#include "zqFormationVisualizer.h"

#include "zqColorUtil.h"
#include "zqFormationStages.h"

static constexpr float LevelSeconds = 2;
static constexpr float DeadSeconds = 2;
static constexpr float SafeSeconds = 3; ///< from a death on
static constexpr int BonusPerFrame = 200;
static constexpr float CaptionHeight = 0.5f;

static constexpr float MaxOffset = 0.2f;
static constexpr int AttackLevels = 10; ///< behind so many levels one more enemy dives
static constexpr int FireLevels = 15;
static constexpr int MostAttackers = 8;
static constexpr int MostShots = 10;

static constexpr float PlayerSpeed = 1; ///< a second, also of a ship that is pulled
static constexpr float PlayerLimit = 0.95f;
static constexpr float PlayerFireSeconds = 0.25f;
static constexpr float ShotSpeed = 1;
static constexpr int ShotsPerShip = 2;
static constexpr float HitReach = 0.0707f;
static constexpr float RamReach = 0.1f;
static constexpr float HeldAbove = 0.15f; ///< a boss carries the ship so far above itself
static constexpr float Spin = 0.5f; ///< a step

static constexpr int HitSparks = 5;
static constexpr unsigned BeamColor = 0xC050C0;
static constexpr unsigned ShotColor = 0xFFFFFF;
static constexpr float ShotSize = 0.01f; ///< from its middle to each side

zqFormationVisualizer::zqFormationVisualizer()
    : zqArcadeEngine({tr("LEVEL %1").arg(1), tr("PAUSED")}, StepSeconds)
{
    addSound(Explosion, "shexplosion");
    addSound(Fire, "formation/fire");
    addSound(NewLevel, "formation/new_level");
    addSound(PowerUp, "powerup");
    addSound(Dive, "formation/dive");
    addSound(Capture, "formation/capture");
    addSound(KillRed, "formation/kill_red");
    addSound(KillYellow, "formation/kill_yellow");
    addSound(KillBoss, "formation/kill_boss");
    addSound(ChallengeStage, "formation/challenge_stage");
    m_captions.setHeight(CaptionHeight);
}

void zqFormationVisualizer::load()
{
    m_images.load(":/formation/pictures.txt");
    m_paths = zqFormationStages::makePaths();
}

void zqFormationVisualizer::startMatch()
{
    m_match = {};
    loadNewLevel();
}

/// Lets shots fly until they leave the picture.
static void moveOn(std::vector<zqFormationShot>& shots)
{
    for (zqFormationShot& shot : shots) {
        shot.position += shot.velocity * StepSeconds;
        shot.dead = std::max(std::fabs(shot.position.x), std::fabs(shot.position.y)) > 1;
    }
    removeDead(shots);
}

void zqFormationVisualizer::step()
{
    ++m_match.steps;
    sway();
    moveEnemies();
    hitEnemies();
    const bool isAlive = ramEnemies();
    removeEnemies();
    if (m_match.enemies.empty()) {
        completeLevel();
        return;
    }
    if (!isAlive || !moveEnemyShots())
        return;
    movePlayer();
    shoot();
    moveOn(m_match.shots);
}

// Levels

void zqFormationVisualizer::loadNewLevel()
{
    const int level = m_match.level;
    zqFormationSquad& squad = m_match.squad;
    squad.animSpeed = std::min(1 + 0.01f * float(level), 3.0f);
    squad.speed = std::min(0.5f + 0.005f * float(level), 3.0f);
    squad.fireSpeed = std::min(0.3f + 0.005f * float(level), 2.0f);
    squad.offsetSpeed = std::min(0.02f + 0.002f * float(level), 0.1f);
    squad.offset = 0;
    squad.shots.clear();
    m_match.shots.clear();
    m_match.enemies = zqFormationStages::recruit(level, m_paths);
    reviveShip();
    announceLevel();
}

/// The bonus of a challenge stage runs into the score before the level begins.
void zqFormationVisualizer::announceLevel()
{
    const bool isChallenge = zqFormationStages::isChallenge(m_match.level);
    const QString title = isChallenge ? tr("CHALLENGE STAGE") : tr("LEVEL %1").arg(m_match.level);
    m_captions.interrupt();
    while (m_match.bonus > 0) {
        const int part = std::min(m_match.bonus, BonusPerFrame);
        m_match.bonus -= part;
        m_captions.show(title, {}, StepSeconds).then([this, part] {
            m_match.score += part;
            m_soundEffects.play(KillYellow);
        });
    }
    m_captions.show(title, {}, LevelSeconds).then([this, isChallenge] {
        m_soundEffects.play(isChallenge ? ChallengeStage : NewLevel);
    });
}

void zqFormationVisualizer::completeLevel()
{
    const int level = ++m_match.level;
    zqFormationSquad& squad = m_match.squad;
    if (level % AttackLevels == 0)
        squad.maxAttack = std::min(squad.maxAttack + 1, MostAttackers);
    if (level % FireLevels == 0)
        squad.maxFire = std::min(squad.maxFire + 1, MostShots);
    loadNewLevel();
}

// Enemies

void zqFormationVisualizer::sway()
{
    zqFormationSquad& squad = m_match.squad;
    squad.offset += squad.offsetSpeed * StepSeconds;
    if (std::fabs(squad.offset) <= MaxOffset)
        return;
    squad.offset = std::copysign(MaxOffset, squad.offset);
    squad.offsetSpeed = -squad.offsetSpeed;
}

zqVec2 zqFormationVisualizer::placeOf(const zqFormationEnemy& enemy) const
{
    return enemy.position + zqVec2(m_match.squad.offset, 0);
}

void zqFormationVisualizer::moveEnemies()
{
    zqFormationSquad& squad = m_match.squad;
    const auto count = [this](bool zqFormationEnemy::*flag) {
        return int(std::count_if(m_match.enemies.begin(), m_match.enemies.end(),
            [flag](const zqFormationEnemy& enemy) { return enemy.*flag; }));
    };
    squad.entering = count(&zqFormationEnemy::isEntering);
    squad.attacking = count(&zqFormationEnemy::isAttacking);
    squad.isCapturing = count(&zqFormationEnemy::isCapturing) > 0;
    squad.hasDived = squad.hasCaught = false;
    for (zqFormationEnemy& enemy : m_match.enemies)
        enemy.step(squad, m_match.player);
    if (squad.hasDived)
        m_soundEffects.play(Dive);
    if (squad.hasCaught)
        m_soundEffects.play(Capture);
}

void zqFormationVisualizer::hitEnemies()
{
    const bool isChallenge = zqFormationStages::isChallenge(m_match.level);
    for (zqFormationShot& shot : m_match.shots) {
        zqFormationEnemy* enemy = findAlive(m_match.enemies,
            [&](const zqFormationEnemy& enemy) { return placeOf(enemy).distance(shot.position) < HitReach; });
        if (!enemy)
            continue;
        shot.dead = true;
        enemy->dead = --enemy->hitPoints <= 0;
        addFireworks(shot.position, HitSparks);
        m_soundEffects.play(isChallenge || enemy->kind == zqFormationEnemy::Red ? KillRed
                : enemy->kind == zqFormationEnemy::Yellow                       ? KillYellow
                                                                                : KillBoss);
    }
    removeDead(m_match.shots);
}

bool zqFormationVisualizer::ramEnemies()
{
    const zqFormationPlayer& player = m_match.player;
    if (player.stage != zqFormationPlayer::Free || !player.isTarget() || zqFormationStages::isChallenge(m_match.level))
        return true;
    zqFormationEnemy* enemy = findAlive(m_match.enemies,
        [&](const zqFormationEnemy& enemy) { return placeOf(enemy).distance(player.position) < RamReach; });
    if (!enemy)
        return true;
    enemy->dead = true;
    return loseShip();
}

void zqFormationVisualizer::removeEnemies()
{
    for (const zqFormationEnemy& enemy : m_match.enemies) {
        if (!enemy.dead)
            continue;
        addPoints(enemy);
        if (!enemy.holdsShip || m_match.player.ships == 0)
            continue;
        if (m_match.player.stage == zqFormationPlayer::Pulled)
            m_match.player.resetPosition();
        m_match.player.stage = zqFormationPlayer::Free;
        m_match.player.ships = 2;
        m_soundEffects.play(PowerUp);
    }
    removeDead(m_match.enemies);
}

/// Also for those that got away.
void zqFormationVisualizer::addPoints(const zqFormationEnemy& enemy)
{
    if (enemy.role == zqFormationEnemy::Flyer)
        m_match.bonus += 2 * enemy.points();
    else
        m_match.score += enemy.points() * (enemy.role == zqFormationEnemy::Diver ? 2 : 1);
}

bool zqFormationVisualizer::moveEnemyShots()
{
    std::vector<zqFormationShot>& shots = m_match.squad.shots;
    moveOn(shots);
    const zqFormationPlayer& player = m_match.player;
    if (player.stage == zqFormationPlayer::Pulled || !player.isTarget())
        return true;
    zqFormationShot* hit = findAlive(
        shots, [&](const zqFormationShot& shot) { return shot.position.distance(player.position) < HitReach; });
    if (!hit)
        return true;
    hit->dead = true;
    removeDead(shots);
    return loseShip();
}

// The ship

/// False when it was the last one.
bool zqFormationVisualizer::loseShip()
{
    zqFormationPlayer& player = m_match.player;
    m_soundEffects.play(Explosion);
    addFireworks(player.position, HitSparks);
    if (--player.ships > 0)
        return true;
    m_match.shots.clear();
    m_match.squad.shots.clear();
    player.invulnerable = SafeSeconds;
    player.velocity = {};
    m_captions.cover().show(tr("DEAD!"), {}, DeadSeconds).then([this] {
        reviveShip();
        if (m_match.squad.entering > 0)
            loadNewLevel();
    });
    return false;
}

void zqFormationVisualizer::reviveShip()
{
    if (m_match.player.ships > 0)
        return;
    m_match.player.resetPosition();
    m_match.player.ships = 1;
}

void zqFormationVisualizer::movePlayer()
{
    zqFormationPlayer& player = m_match.player;
    player.invulnerable = std::max(0.0f, player.invulnerable - StepSeconds);
    const zqVec2 before = player.position;
    if (player.stage == zqFormationPlayer::Pulled) {
        pullPlayer();
    } else {
        const float way = m_keys.isHeld(Qt::Key_Left) ? -1 : m_keys.way().x;
        player.position.x = std::clamp(player.position.x + way * PlayerSpeed * StepSeconds, -PlayerLimit, PlayerLimit);
    }
    const zqVec2 moved = player.position - before;
    player.velocity = moved.magnitude() > 2 * PlayerSpeed * StepSeconds ? zqVec2() : moved;
}

/// Whose boss is shot meanwhile falls back to its start.
void zqFormationVisualizer::pullPlayer()
{
    zqFormationPlayer& player = m_match.player;
    zqFormationEnemy* boss = findAlive(m_match.enemies, [](const zqFormationEnemy& enemy) { return enemy.isPulling; });
    if (!boss) {
        player.resetPosition();
        return;
    }
    player.spin += Spin;
    const zqVec2 rest = placeOf(*boss) + zqVec2(0, HeldAbove) - player.position;
    const float way = PlayerSpeed * StepSeconds;
    if (rest.magnitude() > way) {
        player.position += rest.normalize() * way;
        return;
    }
    boss->takeShip();
    player.resetPosition(zqFormationPlayer::Captured);
}

void zqFormationVisualizer::shoot()
{
    zqFormationPlayer& player = m_match.player;
    player.untilShot -= StepSeconds;
    if (player.untilShot > 0 || !m_keys.isHeld(Qt::Key_Space) || player.stage == zqFormationPlayer::Pulled
        || int(m_match.shots.size()) >= ShotsPerShip * player.ships)
        return;
    const auto ships = float(player.ships);
    player.untilShot = PlayerFireSeconds / ships;
    for (int ship = 0; ship < player.ships; ++ship)
        m_match.shots.push_back({player.place(ship) + zqVec2(0, 0.03f), {0, ShotSpeed * ships}});
    m_soundEffects.play(Fire);
}

// The picture

void zqFormationVisualizer::drawField(float)
{
    if (state() != ZqGameState::Playing || m_captions.isInterrupting() || m_match.player.ships == 0)
        drawScore();
    if (state() != ZqGameState::Playing)
        drawIdleRing();
    if (state() == ZqGameState::Ready)
        return;
    for (const zqFormationEnemy& enemy : m_match.enemies)
        drawEnemy(enemy);
    drawPlayer();
    drawShots();
}

/// In another colour in each frame.
void zqFormationVisualizer::drawScore()
{
    const QString score = QString::number(m_match.score);
    if (m_scoreLabel.getText() != score)
        m_scoreLabel.setText(score);
    m_scoreLabel.setColor(zqColorUtil::colorForStep(0, randRange(0, 1)));
    m_scoreLabel.innerDraw(m_renderer);
}

void zqFormationVisualizer::drawIdleRing()
{
    static constexpr float Radius = 0.5f;
    static constexpr int Corners = 72;
    static constexpr float Azure = 0.552f;
    std::vector<zqVec2> ring;
    for (int i = 0; i <= Corners; ++i) {
        const float angle = zqMaths::TwoPi * float(i) / Corners;
        ring.emplace_back(Radius * std::sin(angle), Radius * std::cos(angle));
    }
    zqRainbow::drawLine(m_renderer, ring, Azure, -1.08f);
}

void zqFormationVisualizer::drawEnemy(const zqFormationEnemy& enemy)
{
    static constexpr const char* Pictures[] = {"boss", "red", "yellow"};
    static constexpr int WingSteps = 15; ///< until the wings change their place
    const zqVec2 place = placeOf(enemy) + enemy.velocity * ahead();
    if (std::max(std::fabs(place.x), std::fabs(place.y)) > 1.1f)
        return;
    const bool isHurt = enemy.kind == zqFormationEnemy::Boss && enemy.hitPoints < 2;
    m_images.image(isHurt ? "hurtBoss" : Pictures[enemy.kind], m_match.steps / WingSteps % 2)
        .draw(m_renderer, {place, -enemy.angle});
    if (enemy.holdsShip)
        m_images.image("ship").draw(m_renderer, {place + zqVec2(0, HeldAbove)});
    if (enemy.isBeaming())
        drawBeam(enemy, place);
}

void zqFormationVisualizer::drawBeam(const zqFormationEnemy& boss, const zqVec2& place)
{
    const float length = boss.beamLength;
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {zqVec2(0, 0), zqVec2(length, -length), zqVec2(-length, -length), zqVec2(0, 0)})
        m_renderer->vertex(place.x + corner.x, place.y + corner.y, BeamColor);
    m_renderer->end();
}

void zqFormationVisualizer::drawPlayer()
{
    const zqFormationPlayer& player = m_match.player;
    if (m_captions.isInterrupting())
        return;
    for (int ship = 0; ship < player.ships; ++ship)
        m_images.image("ship").draw(m_renderer, {player.place(ship) + player.velocity * ahead(), -player.spin});
}

void zqFormationVisualizer::drawShots()
{
    for (const auto* shots : {&m_match.squad.shots, &m_match.shots})
        for (const zqFormationShot& shot : *shots) {
            const auto [x, y] = shot.position + shot.velocity * (StepSeconds * ahead());
            m_renderer->begin(OL_LINESTRIP);
            m_renderer->vertex(x + ShotSize, y + ShotSize, ShotColor);
            m_renderer->vertex(x - ShotSize, y + ShotSize, ShotColor);
            m_renderer->vertex(x, y - ShotSize, ShotColor);
            m_renderer->end();
        }
}
