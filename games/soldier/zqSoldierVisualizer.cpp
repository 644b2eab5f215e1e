#include "zqSoldierVisualizer.h"

// Distances in laser units, speeds a step.
static constexpr zqTiles Tiles{{-0.9f, -0.9f}, {0.15f, 0.15f}};
static constexpr int FirstRow = -5; ///< of the map's last line; row 0 is where the player starts
static constexpr int FirstColumn = -7; ///< of the first character of a line; column 6 is the middle
static constexpr int RowsOnScreen = 20; ///< the map has come to its end when only these are left

static constexpr float WalkSpeed = 0.026f;
static constexpr zqVec2 Start{0, -0.9f};
static constexpr float SideLimit = 0.88f;
static constexpr float BottomLimit = -0.92f;
static constexpr float TopLimit = -0.36f;
static constexpr float ExitTopLimit = 0.75f;
static constexpr int InvulnerableSteps = 50;
static constexpr int PointsForLife = 10000;

static constexpr float Muzzle = 0.1f; ///< above the feet
static constexpr float BulletSpeed = 0.085f;
static constexpr int BulletSteps = 10;
static constexpr int ShotSoundSteps = 11;
static constexpr float ThrowSpeed = 0.04f;
static constexpr float ThrowLift = 0.085f;
static constexpr float ThrowFall = 0.007f;
static constexpr int ThrowSteps = 20;
static constexpr float BlastRadius = 0.5f;
static constexpr int BlastHitPoints = 100;

static constexpr float EnemyLift = 0.075f;
static constexpr float EnemyFall = 0.0025f;
static constexpr float EnemyBlastRadius = 0.22f;
static constexpr float FastestEnemyBullet = 0.04f;
static constexpr float ViewTop = 1.1f; ///< what lies higher takes no part

static constexpr float SparkSpeed = 0.03f;
static constexpr int SparkSteps = 10;
static constexpr int ParticleSteps = 3;

static constexpr int ExitCheckSteps = 150;
static constexpr int CorpseSteps = 100;
static constexpr int ExitCorpseSteps = 10;

// Seconds.
static constexpr float UntilLives = 35 / 30.0f;
static constexpr float LivesShown = 25 / 30.0f;
static constexpr float LevelShown = 74 / 30.0f;
static constexpr float ScoreShown = 100 / 30.0f;

static constexpr float CaptionHeight = 0.6f;
static constexpr float ScoreHeight = 0.4f;
static constexpr unsigned CaptionFoot = 0xFFFF00;
static constexpr unsigned CaptionTop = 0x00FF00;
static constexpr zqSoldierUniform PlayerUniform{
    0x347CCA, 0x459EFD, 0x6EC4FF, 0x3C8DE3, 0x45A0FF, 0xCAFFFF, 0x54B2FF, 0x347CCA, 0x459EFD, 0x255D9A};
static constexpr unsigned PlayerGunColor = 0x0080FF;
static constexpr zqSoldierUniform EnemyUniform{
    0x98C232, 0xAEDC3A, 0xEAFE78, 0x65801B, 0xAEDA3A, 0xB4E63E, 0xFFFAB4, 0xFCFEA2, 0xDAFF56, 0x9ECA34};
static constexpr unsigned EnemyGunColor = 0x00FF00;
static constexpr unsigned PlayerEyeColor = 0x0000FF;
static constexpr unsigned PlayerGrenadeColor = 0x0077FF;
static constexpr unsigned EnemyBulletColor = 0xFF4000;
static constexpr unsigned EnemyGrenadeColor = 0xC8FF42;
static const std::vector<unsigned> SparkColors{0xFF0000, 0xFF0000, 0x804000, 0xFFFF00};

namespace {
/// What a sign of the maps stands for when it just stands in the way.
struct ObstacleKind
{
    const char* picture;
    zqRect box;
    char symbol;
    float raise = 0; ///< above its tile
};
} // namespace

static constexpr ObstacleKind ObstacleKinds[] = {
    {"tree", {-0.12f, 0, 0.3f, 0.39f}, 't'},
    {"plataue", {-0.38f, 0, 0.75f, 0.38f}, 'p'},
    {"rock", {-0.11f, 0, 0.21f, 0.14f}, 'o'},
    {"foxhole", {-0.79f, -0.13f, 0.92f, 0.13f}, 'h', 0.07f},
    {"sandBag", {-0.06f, 0, 0.14f, 0.14f}, 's'},
    {"sandBag", {-0.06f, 0, 0.14f, 0.14f}, 'r'},
    {"wall", {-0.07f, 0, 0.14f, 0.14f}, 'w'},
    {nullptr, {-0.07f, 0, 0.14f, 0.14f}, 'z'},
};

zqSoldierVisualizer::zqSoldierVisualizer()
    : zqArcadeEngine(QString(), 1.0f / 30, 2)
{
    showScoreInPause();
    addSound(IntroJingle, "zqForce/introJingle");
    addSound(Explosion, "zqForce/explosion");
    addSound(MachineGun, "zqForce/machineGun");
    addSound(LevelBegin, "zqForce/levelBegin");
    addSound(LevelComplete, "zqForce/levelComplete");
    addSound(PickUpBox, "zqForce/pickUpBox");
    addSound(Die, "zqForce/die");
    m_captions.setColors(CaptionFoot, CaptionTop);
    m_captions.setHeights(CaptionHeight, ScoreHeight);
}

void zqSoldierVisualizer::load()
{
    m_images.load(":/soldier/pictures.txt");
    for (int number = 1; number <= 4; ++number)
        m_levels.push_back(readMap(QString(":/soldier/map%1.txt").arg(number)));
}

void zqSoldierVisualizer::startMatch()
{
    m_soundEffects.play(IntroJingle);
    m_match = {};
    setUpLevel();
    m_captions.interrupt().then([this] { beginLevel(); });
}

/// The title stands in the lower line, below the emblem.
QString zqSoldierVisualizer::scoreText() const
{
    return state() == ZqGameState::Ready ? tr("ZQ FORCE") : tr("SCORE %1").arg(m_match.score);
}

// The map

void zqSoldierVisualizer::setUpLevel()
{
    m_match.field = {};
    m_match.player.position = Start;
    const zqGrid<char>& map = m_levels[size_t(m_match.mapIndex)];
    m_match.field.levelLength = float(map.rows() - RowsOnScreen) * Tiles.size.y;
    for (int y = map.rows() - 1; y >= 0; --y)
        for (int x = 0; x < map.columns(); ++x)
            place(map.at({x, y}), Tiles.place({x + FirstColumn, map.rows() - 1 - y + FirstRow}));
}

void zqSoldierVisualizer::place(char symbol, const zqVec2& position)
{
    if (const zqSoldierKind* kind = zqSoldierKind::of(symbol)) {
        m_match.field.enemies.emplace_back(*kind, position);
        if ((kind->traits & zqSoldierKind::IsCaptive) != 0)
            m_match.field.captorCount = 2;
    }
    for (const ObstacleKind& kind : ObstacleKinds)
        if (kind.symbol == symbol)
            m_match.field.obstacles.push_back({kind.picture, position + zqVec2(0, kind.raise), kind.box});
}

void zqSoldierVisualizer::spawn()
{
    m_match.player.position = Start;
    m_match.player.alive = true;
    m_match.player.invulnerableTimer = InvulnerableSteps;
}

void zqSoldierVisualizer::beginLevel()
{
    spawn();
    m_soundEffects.play(LevelBegin);
}

void zqSoldierVisualizer::step()
{
    scroll(movePlayer());
    shoot();
    movePlayerBullets();
    moveEnemies();
    moveEnemyBullets();
    moveSparks();
    if (m_match.field.levelExitReached)
        checkExit();
}

/// Returns how far he would be above his band.
float zqSoldierVisualizer::movePlayer()
{
    Player& player = m_match.player;
    if (!player.alive)
        return 0;
    ++player.age;
    player.invulnerableTimer = std::max(0, player.invulnerableTimer - 1);

    std::vector<zqRect> walls;
    for (const Obstacle& obstacle : m_match.field.obstacles)
        if (obstacle.position.y <= 1)
            walls.push_back(obstacle.box.moved(obstacle.position));
    const zqVec2 wanted = m_keys.latestWay() * WalkSpeed;
    player.face(wanted);
    const zqVec2 end = player.position + slide(player.box(), wanted, walls);
    const float top = m_match.field.levelExitReached ? ExitTopLimit : TopLimit;
    player.position = {std::clamp(end.x, -SideLimit, SideLimit), std::clamp(end.y, BottomLimit, top)};
    return m_match.field.levelExitReached ? 0 : std::max(0.0f, end.y - top);
}

/// The battlefield rolls towards the player.
void zqSoldierVisualizer::scroll(float way)
{
    Field& field = m_match.field;
    if (field.scrollPosition + way > field.levelLength) {
        reachExit();
        return;
    }
    field.scrollPosition += way;
    for (Obstacle& obstacle : field.obstacles) {
        obstacle.position.y -= way;
        obstacle.dead = obstacle.position.y + obstacle.box.top() < -ViewTop;
    }
    removeDead(field.obstacles);
    for (zqSoldierGameElement& enemy : field.enemies)
        enemy.position().y -= way;
    for (Bullet& bullet : field.enemyBullets)
        bullet.position.y -= way;
}

void zqSoldierVisualizer::reachExit()
{
    m_soundEffects.play(LevelComplete);
    m_match.field.levelExitReached = true;
    m_match.field.exitCheckTimer = ExitCheckSteps;
    for (zqSoldierGameElement& enemy : m_match.field.enemies) {
        if (enemy.is(zqSoldierKind::BlocksExit))
            enemy.wakeGuard();
        else
            enemy.dead = enemy.position().y < -1;
    }
}

/// The level is won when no guard is left in sight or on his way there. A dead player wins nothing.
void zqSoldierVisualizer::checkExit()
{
    Field& field = m_match.field;
    if (!m_match.player.alive || (field.exitCheckTimer-- > 0 && !field.enemies.empty()))
        return;
    field.exitCheckTimer = ExitCheckSteps;
    const bool isGuarded = findAlive(field.enemies, [](const zqSoldierGameElement& enemy) {
        const zqVec2& place = enemy.position();
        const bool isInSight = std::fabs(place.x) < 1 && std::fabs(place.y) < 1;
        return enemy.is(zqSoldierKind::BlocksExit) && !enemy.isBody && (isInSight || enemy.isComingIn());
    });
    if (!isGuarded)
        completeLevel();
}

void zqSoldierVisualizer::completeLevel()
{
    m_soundEffects.play(IntroJingle);
    m_captions.interrupt().show({}, scoreText(), ScoreShown).then([this] { startNextLevel(); });
}

void zqSoldierVisualizer::startNextLevel()
{
    ++m_match.levelNumber;
    if (++m_match.mapIndex == int(m_levels.size())) {
        m_match.mapIndex = 0;
        m_match.enemyBulletSpeed = std::min(m_match.enemyBulletSpeed + 0.01f, FastestEnemyBullet);
    }
    setUpLevel();
    m_captions.interrupt().countDown(3, tr("LVL %1").arg(m_match.levelNumber)).then([this] { beginLevel(); });
}

// The player's shots

void zqSoldierVisualizer::shoot()
{
    Player& player = m_match.player;
    --m_match.shotSoundCooldown;
    const bool wantsToThrow = m_keys.take(Qt::Key_B);
    if (!player.alive) {
        m_keys.press(Qt::Key_Space, false); // who holds it has to press it anew
        return;
    }
    player.grenadeRequested = player.grenadeRequested || (wantsToThrow && player.grenades > 0);
    if (!m_keys.isHeld(Qt::Key_Space)) {
        if (player.grenadeRequested)
            throwGrenade();
        return;
    }
    m_match.field.playerBullets.push_back(
        {player.position + zqVec2(0, Muzzle), player.direction() * BulletSpeed, 0, BulletSteps});
    if (m_match.shotSoundCooldown <= 0) {
        m_soundEffects.play(MachineGun);
        m_match.shotSoundCooldown = ShotSoundSteps;
    }
}

void zqSoldierVisualizer::throwGrenade()
{
    Player& player = m_match.player;
    player.grenadeRequested = false;
    --player.grenades;
    m_match.field.playerBullets.push_back({player.position, player.direction() * ThrowSpeed + zqVec2(0, ThrowLift),
        ThrowFall, ThrowSteps, true, PlayerGrenadeColor});
}

void zqSoldierVisualizer::Bullet::fly()
{
    velocity.y -= fall;
    position += velocity;
    dead = std::fabs(position.x) > 1 || std::fabs(position.y) > 1;
}

void zqSoldierVisualizer::movePlayerBullets()
{
    for (Bullet& bullet : m_match.field.playerBullets) {
        bullet.fly();
        if (!bullet.dead)
            hit(bullet);
        if (bullet.dead || --bullet.lifetime > 0)
            continue;
        bullet.dead = true;
        if (bullet.big)
            explode(bullet);
        else
            makeParticleExplosionAt(bullet.position);
    }
    removeDead(m_match.field.playerBullets);
}

/// Bullets end at obstacles, grenades fly over them. In its last step a shot reaches nobody.
void zqSoldierVisualizer::hit(Bullet& bullet)
{
    const zqVec2& place = bullet.position;
    const bool isStopped = !bullet.big && findAlive(m_match.field.obstacles, [&](const Obstacle& obstacle) {
        return obstacle.box.moved(obstacle.position).contains(place);
    });
    zqSoldierGameElement* enemy = isStopped || bullet.lifetime == 1
        ? nullptr
        : findAlive(m_match.field.enemies, [&](const zqSoldierGameElement& enemy) {
              return !enemy.isBody && !enemy.is(zqSoldierKind::BulletProof) && enemy.position().y < ViewTop
                  && enemy.box().contains(place);
          });
    bullet.dead = isStopped || enemy;
    if (enemy)
        hurt(*enemy, 1);
    if (!bullet.dead)
        return;
    if (bullet.big)
        makeBigExplosionAt(place);
    else
        makeParticleExplosionAt(place);
}

void zqSoldierVisualizer::explode(const Bullet& grenade)
{
    makeBigExplosionAt(grenade.position);
    makeParticleExplosionAt(grenade.position);
    for (zqSoldierGameElement& enemy : m_match.field.enemies)
        if (!enemy.dead && !enemy.isBody && enemy.position().distance(grenade.position) < BlastRadius)
            hurt(enemy, BlastHitPoints);
}

void zqSoldierVisualizer::hurt(zqSoldierGameElement& enemy, int hitPoints)
{
    enemy.hitPoints -= hitPoints;
    if (enemy.hitPoints <= 0)
        kill(enemy);
}

void zqSoldierVisualizer::kill(zqSoldierGameElement& enemy)
{
    addPoints(enemy.points);
    if (!enemy.leavesBody()) {
        enemy.dead = true;
        return;
    }
    m_soundEffects.play(Die);
    enemy.fall(m_match.field.levelExitReached ? ExitCorpseSteps : CorpseSteps);
    if (enemy.is(zqSoldierKind::IsCaptor) && --m_match.field.captorCount <= 0)
        for (zqSoldierGameElement& captive : m_match.field.enemies)
            if (captive.is(zqSoldierKind::IsCaptive))
                captive.stop();
}

/// A life more for every 10,000 points.
void zqSoldierVisualizer::addPoints(int points)
{
    const int before = m_match.score / PointsForLife;
    m_match.score += points;
    if (m_match.score / PointsForLife == before)
        return;
    ++m_match.player.lives;
    m_soundEffects.play(PickUpBox);
}

// The others

void zqSoldierVisualizer::moveEnemies()
{
    Field& field = m_match.field;
    std::vector<zqSoldierGameElement> newcomers;
    for (zqSoldierGameElement& enemy : field.enemies) {
        enemy.update(m_match.player.position);
        if (enemy.position().y < ViewTop) {
            for (const Obstacle& obstacle : field.obstacles) {
                const zqRect box = obstacle.box.moved(obstacle.position);
                if (!enemy.isBody && !enemy.ignoresObstacles && obstacle.position.y <= ViewTop
                    && enemy.box().overlaps(box))
                    enemy.avoid(box);
            }
            if (!enemy.dead && !enemy.isBody && enemy.box().overlaps(m_match.player.box()))
                touch(enemy);
        }
        if (enemy.dead || !enemy.shootRequested)
            continue;
        enemy.reload();
        if (enemy.is(zqSoldierKind::DropsSoldiers))
            newcomers.push_back(zqSoldierGameElement::dropped(enemy.position()));
        else
            fire(enemy);
    }
    removeDead(field.enemies);
    field.enemies.insert(field.enemies.end(), newcomers.begin(), newcomers.end());
}

void zqSoldierVisualizer::touch(zqSoldierGameElement& enemy)
{
    if (enemy.kind->grenades == 0) {
        if (!enemy.is(zqSoldierKind::Harmless))
            handlePlayerDied();
        return;
    }
    enemy.dead = true;
    m_match.player.grenades += enemy.kind->grenades;
    if (enemy.is(zqSoldierKind::IsCaptive))
        ++m_match.player.lives;
    m_soundEffects.play(PickUpBox);
    addPoints(enemy.points);
}

void zqSoldierVisualizer::fire(const zqSoldierGameElement& enemy)
{
    const float spread = enemy.kind->aimSpread;
    const zqVec2 target = m_match.player.position + zqVec2(randRange(-spread, spread), 0);
    Bullet bullet{
        enemy.position() + zqVec2(0, Muzzle), (target - enemy.position()).normalize() * m_match.enemyBulletSpeed};
    bullet.targetY = target.y;
    bullet.big = enemy.is(zqSoldierKind::FiresShells);
    if (enemy.is(zqSoldierKind::ThrowsGrenades)) {
        bullet.big = true;
        bullet.velocity.y += EnemyLift;
        bullet.fall = EnemyFall;
    }
    bullet.color = bullet.big ? EnemyGrenadeColor : EnemyBulletColor;
    m_match.field.enemyBullets.push_back(bullet);
}

/// Enemy shots fly over obstacles and come down where the player stood.
void zqSoldierVisualizer::moveEnemyBullets()
{
    const Player& player = m_match.player;
    for (Bullet& bullet : m_match.field.enemyBullets) {
        bullet.fly();
        const bool isHit = player.box().contains(bullet.position);
        if (!isHit && bullet.position.y >= bullet.targetY)
            continue;
        bullet.dead = true;
        if (isHit || !bullet.big)
            makeParticleExplosionAt(bullet.position);
        else
            makeBigExplosionAt(bullet.position);
        if (isHit || (bullet.big && bullet.position.distance(player.position) < EnemyBlastRadius))
            handlePlayerDied();
    }
    removeDead(m_match.field.enemyBullets);
}

void zqSoldierVisualizer::handlePlayerDied()
{
    Player& player = m_match.player;
    if (!player.alive || player.invulnerableTimer > 0)
        return;
    player.alive = player.grenadeRequested = false;
    for (const Qt::Key arrow : {Qt::Key_Left, Qt::Key_Up, Qt::Key_Right, Qt::Key_Down})
        m_keys.press(arrow, false); // who holds one has to press it anew
    --player.lives;
    m_soundEffects.play(Die);
    m_captions.accompany().wait(UntilLives).then([this] { announceNextLife(); });
}

/// His last bullets may have earned him one.
void zqSoldierVisualizer::announceNextLife()
{
    const int lives = m_match.player.lives;
    m_captions.accompany().show(tr("LIVES"), QString::number(lives), LivesShown);
    if (lives > 0)
        m_captions.show(tr("LVL"), QString::number(m_match.levelNumber), LevelShown);
    else
        m_captions.show(tr("GAME OVER"), scoreText(), LevelShown);
    m_captions.then([this] {
        if (m_match.player.lives > 0)
            spawn();
        else
            endMatch(tr("GAME OVER"));
    });
}

// The picture

void zqSoldierVisualizer::makeBigExplosionAt(const zqVec2& place)
{
    for (int i = 0; i < 5; ++i) {
        const zqVec2 way = polar(randRange(0, zqMaths::TwoPi), SparkSpeed);
        m_match.field.sparks.push_back({place, {way.x * randRange(0.6f, 1.1f), way.y * randRange(0.6f, 1.1f)}, 0,
            SparkSteps, false, pick(SparkColors)});
    }
    m_soundEffects.play(Explosion);
}

void zqSoldierVisualizer::makeParticleExplosionAt(const zqVec2& place)
{
    for (int i = 0; i < 3; ++i)
        m_match.field.sparks.push_back({place, polar(randRange(0, zqMaths::TwoPi), SparkSpeed), 0, ParticleSteps});
}

void zqSoldierVisualizer::moveSparks()
{
    for (Bullet& spark : m_match.field.sparks) {
        spark.fly();
        spark.velocity *= 0.9f;
        spark.dead = spark.dead || --spark.lifetime == 0;
    }
    removeDead(m_match.field.sparks);
}

void zqSoldierVisualizer::drawField(float)
{
    if (state() == ZqGameState::Ready) {
        m_images.image("logo").draw(m_renderer, {{0, 0.2f}});
        return;
    }
    for (const Obstacle& obstacle : m_match.field.obstacles)
        if (obstacle.picture && obstacle.position.y + obstacle.box.bottom() < ViewTop)
            m_images.image(obstacle.picture).draw(m_renderer, {obstacle.position});
    drawPlayer();
    drawBullets(m_match.field.playerBullets);
    for (const zqSoldierGameElement& enemy : m_match.field.enemies)
        if (enemy.position().y < ViewTop && enemy.figure.age > 0) // they come with their first step
            drawEnemy(enemy);
    drawBullets(m_match.field.enemyBullets);
    drawBullets(m_match.field.sparks);
}

void zqSoldierVisualizer::drawPlayer()
{
    const Player& player = m_match.player;
    if (player.alive)
        player.draw(m_renderer, m_images, PlayerUniform, PlayerGunColor);
    else
        player.drawBody(m_renderer, m_images, PlayerUniform, PlayerEyeColor);
}

void zqSoldierVisualizer::drawEnemy(const zqSoldierGameElement& enemy)
{
    if (!enemy.isSoldier()) {
        const bool isMirrored = enemy.figure.facing == 2; // vehicles are drawn as they drive to the left
        m_images.image(enemy.kind->picture).draw(m_renderer, {enemy.position(), 0, {isMirrored ? -1.0f : 1.0f, 1}});
        return;
    }
    const zqSoldierUniform& uniform = enemy.is(zqSoldierKind::IsCaptive) ? PlayerUniform : EnemyUniform;
    if (enemy.isDropped)
        enemy.figure.drawStanding(m_renderer, m_images, uniform);
    else if (enemy.isBody)
        enemy.figure.drawBody(m_renderer, m_images, uniform, EnemyGunColor);
    else
        enemy.figure.draw(m_renderer, m_images, uniform, EnemyGunColor);
}

/// Bullets are small squares, all in one stroke of single points; grenades have a picture.
void zqSoldierVisualizer::drawBullets(const std::vector<Bullet>& bullets)
{
    static constexpr float Half = 0.005f;
    static constexpr int Wait = 3; ///< dark points, until the beam has come to rest
    m_renderer->begin(OL_POINTS);
    for (const Bullet& bullet : bullets) {
        if (bullet.big)
            continue;
        const zqVec2 place = bullet.position + bullet.velocity * ahead();
        m_renderer->vertex(place.x - Half, place.y - Half, 0, Wait);
        for (const zqVec2& corner : {zqVec2(-1, -1), zqVec2(-1, 1), zqVec2(1, 1), zqVec2(1, -1), zqVec2(-1, -1)})
            m_renderer->vertex(place.x + corner.x * Half, place.y + corner.y * Half, bullet.color);
    }
    m_renderer->end();
    for (const Bullet& bullet : bullets)
        if (bullet.big)
            m_images.image("grenade").draw(m_renderer, {bullet.position + bullet.velocity * ahead()}, bullet.color);
}
