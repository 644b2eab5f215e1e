#include "zqZariVisualizer.h"

#include "zqColorUtil.h"

// In steps
static constexpr int FuseTime = 60;
static constexpr int ShotTime = 60;
static constexpr int FireInterval = 8; ///< at least a quarter of a second, however fast one taps
static constexpr int SmokeInterval = 10;
static constexpr int ShakeTime = 15;

static constexpr float ShotStep = 2.5f / 30;
static constexpr zqVec2 HalfShot{0.025f, 0.005f};
static constexpr float CaptionSeconds = 2;
static constexpr float CaptionHeight = 0.5f; ///< in the middle of the picture

static constexpr int Fireworks = 5; ///< where something or somebody is destroyed

zqZariVisualizer::zqZariVisualizer()
    : zqArcadeEngine({{}, tr("PAUSED")})
    , m_scoreLabel(0, 0.5f)
{
    m_keys.setStickPush(0.2f);
    addSound(ExplosionSound, "shexplosion");
    addSound(ShotSound, "shoot");
}

void zqZariVisualizer::load()
{
    for (int level = 1; level <= Levels; ++level)
        m_maps.push_back(readMap(QString(":/zari/levels/%1.txt").arg(level)));
}

void zqZariVisualizer::startMatch()
{
    m_match = {};
    m_seconds = 0;
    m_captions.setHeight(CaptionHeight);
    addScore(0);
    beginAttempt();
    m_captions.interrupt().wait(CaptionSeconds);
}

void zqZariVisualizer::addScore(int points)
{
    m_match.score = std::max(0, m_match.score + points);
    m_scoreLabel.showScore(m_match.score);
}

void zqZariVisualizer::beginAttempt()
{
    m_match.attempt = {};
    m_match.attempt.cave = buildZariCave(m_maps[size_t(m_match.level)]);
}

/// Before play the names of the keys take turns.
QString zqZariVisualizer::introText() const
{
    constexpr float Seconds = 3;
    const QString texts[]
        = {tr("CORVANE"), tr("ZARI GAME"), tr("LEFT RIGHT\nMOVE"), tr("UP\nFLY"), tr("DOWN\nBOMB"), tr("SPACE\nFIRE")};
    return texts[size_t(m_seconds / Seconds) % std::size(texts)];
}

QString zqZariVisualizer::noticeText() const
{
    return state() == ZqGameState::Ready ? introText().section('\n', 0, 0) : zqArcadeEngine::noticeText();
}

QString zqZariVisualizer::scoreText() const
{
    return state() == ZqGameState::Ready ? introText().section('\n', 1) : QString();
}

// The rules
void zqZariVisualizer::step()
{
    Attempt& attempt = m_match.attempt;
    zqZariPlayer& player = attempt.player;
    ++attempt.steps;
    shakeWalls();
    for (zqZariScreen& screen : attempt.cave)
        for (zqZariEnemy& enemy : screen.enemies)
            ++enemy.age;

    const int x = m_keys.isHeld(Qt::Key_Left) ? -1 : int(m_keys.isHeld(Qt::Key_Right));
    const bool isBurnt = player.move({x, m_keys.isHeld(Qt::Key_Up)}, attempt.cave);
    attempt.untilShot = std::max(0, attempt.untilShot - 1);
    if (m_keys.isHeld(Qt::Key_Space) && attempt.untilShot == 0)
        fire();
    if (m_keys.take(Qt::Key_Down) && player.isStanding && attempt.bomb.steps == 0)
        attempt.bomb = {player.feet(), player.screen, FuseTime};
    const bool isBlownUp = burnFuse();
    const bool isCaught = meetEnemies();
    moveShots();
    smoke();

    // Who reaches the target just as his own bomb goes off is through.
    const bool isTouched = isBurnt || isCaught;
    if (!isTouched && hasReachedTarget())
        completeLevel();
    else if (isTouched || isBlownUp)
        die(isBurnt);
}

void zqZariVisualizer::fire()
{
    const zqZariPlayer& player = m_match.attempt.player;
    const zqVec2 muzzle = player.position + zqVec2(0, 0.4f * zqZariPlayer::HalfSize.y);
    m_match.attempt.shots.push_back({muzzle, {ShotStep * float(player.facing), 0}, ShotTime});
    m_match.attempt.untilShot = FireInterval;
    m_soundEffects.play(ShotSound);
}

void zqZariVisualizer::moveShots()
{
    for (Shot& shot : m_match.attempt.shots) {
        shot.position += shot.velocity;
        shot.dead = --shot.steps <= 0;
        if (findAlive(screen().walls, [&](const zqZariWall& wall) { return wall.box.contains(shot.position); })) {
            addSparkle(shot.position);
            shot.dead = true;
        }
        zqZariEnemy* enemy = findAlive(screen().enemies, [&](const zqZariEnemy& enemy) {
            const zqVec2 way = enemy.position() - shot.position;
            return std::fabs(way.x) <= HalfShot.x + zqZariEnemy::HalfSize.x
                && std::fabs(way.y) <= HalfShot.y + zqZariEnemy::HalfSize.y;
        });
        if (shot.dead || !enemy)
            continue;
        shot.dead = enemy->dead = true;
        m_match.attempt.score += 100;
        m_soundEffects.play(ExplosionSound);
        addFireworks(enemy->position(), Fireworks);
    }
    removeDead(m_match.attempt.shots);
    removeDead(screen().enemies);
}

/// True when the bomb catches the player.
bool zqZariVisualizer::burnFuse()
{
    Bomb& bomb = m_match.attempt.bomb;
    return bomb.steps > 0 && --bomb.steps == 0 && explode();
}

bool zqZariVisualizer::explode()
{
    constexpr float Reach = 0.35f;
    const Bomb& bomb = m_match.attempt.bomb;
    m_soundEffects.play(ExplosionSound);
    m_match.shakeSteps = ShakeTime;
    const zqZariScreen::Blast blast = m_match.attempt.cave[size_t(bomb.screen)].blast(bomb.position);
    m_match.attempt.score += 150 * int(blast.enemies.size()) + 25 * int(blast.walls.size());
    const zqZariPlayer& player = m_match.attempt.player;
    if (bomb.screen != player.screen)
        return false;
    addExplosion(bomb.position, 0xFFFFFF, 0.2f);
    for (const auto* places : {&blast.enemies, &blast.walls})
        for (const zqVec2& place : *places)
            addFireworks(place, Fireworks);
    return player.position.distance(bomb.position) < Reach;
}

/// Up and to the right, less and less. It waits while the rules do: a bomb that kills shakes the next attempt.
void zqZariVisualizer::shakeWalls()
{
    constexpr float Reach = 0.25f;
    if (m_match.shakeSteps == 0)
        return;
    const float reach = Reach * float(m_match.shakeSteps--) / ShakeTime;
    m_match.shift = {randRange(0, reach), randRange(0, reach)};
}

bool zqZariVisualizer::meetEnemies()
{
    const zqZariPlayer& player = m_match.attempt.player;
    return findAlive(screen().enemies, [&](const zqZariEnemy& enemy) { return player.touches(enemy); });
}

/// Over walls that burn, now here, now there.
void zqZariVisualizer::smoke()
{
    if (m_match.attempt.steps % SmokeInterval != 0)
        return;
    std::vector<zqRect> burning;
    for (const zqZariWall& wall : screen().walls)
        if (wall.kind == 'E')
            burning.push_back(wall.box);
    if (burning.empty())
        return;
    const zqRect& box = pick(burning);
    addSmoke({randRange(box.left(), box.right()), box.top() + randRange(0, 0.1f)});
}

bool zqZariVisualizer::hasReachedTarget()
{
    constexpr float Reach = 0.2f;
    for (const zqVec2& target : screen().targets)
        if (target.distance(m_match.attempt.player.position) < Reach)
            return true;
    return false;
}

/// Deadly walls make twice as much of it.
void zqZariVisualizer::die(bool isBurnt)
{
    constexpr int Price = 10;
    addScore(-Price);
    m_match.attempt.isPlayerVisible = false;
    m_soundEffects.play(ExplosionSound);
    addFireworks(m_match.attempt.player.position, isBurnt ? 2 * Fireworks : Fireworks);
    m_captions.interrupt().show(tr("DEAD!"), {}, CaptionSeconds).then([this] { beginAttempt(); });
}

void zqZariVisualizer::completeLevel()
{
    addScore(m_match.attempt.score);
    addFireworks(m_match.attempt.player.position, 2 * Fireworks);
    addSmoke(m_match.attempt.player.position);
    screen().targets.clear();
    if (++m_match.level < Levels) {
        m_captions.interrupt().show(tr("LEVEL %1").arg(m_match.level + 1), {}, CaptionSeconds).then([this] {
            beginAttempt();
        });
        return;
    }
    m_match.attempt.isPlayerVisible = false;
    m_captions.interrupt().show(tr("You won!"), {}, CaptionSeconds).then([this] {
        screen() = {};
        endMatch(tr("You won!"));
    });
}

// The picture
void zqZariVisualizer::drawField(float seconds)
{
    m_seconds += seconds;
    m_renderer->pushMatrix();
    m_renderer->translate(m_match.shift.x, m_match.shift.y);
    screen().outline.draw(m_renderer, {});
    drawWalls();
    m_renderer->popMatrix();
    drawTargets();
    drawEnemies();
    drawShots();
    if (state() != ZqGameState::Ready && m_match.attempt.isPlayerVisible) {
        drawPlayer();
        drawBomb();
    }
    if (m_captions.isInterrupting() || playingState() == ZqGameState::GameOver)
        m_scoreLabel.innerDraw(m_renderer);
}

static void drawStroke(
    zqRendererOpenlase* renderer, const zqVec2& place, const std::vector<zqVec2>& points, unsigned color)
{
    renderer->begin(OL_LINESTRIP);
    for (const zqVec2& point : points)
        renderer->vertex(place.x + point.x, place.y + point.y, color);
    renderer->end();
}

/// What burns has a top that wavers.
void zqZariVisualizer::drawWalls()
{
    constexpr float Wobble = 0.02f;
    for (const zqZariWall& wall : screen().walls) {
        if (wall.kind == 'W')
            continue;
        const unsigned color = wall.kind == 'D' ? 0xFFFF00 : wall.kind == 'E' ? 0xFF50A0 : 0xFF0000;
        const float reach = wall.kind == 'E' ? Wobble : 0;
        const zqVec2 sway{reach * std::sin(5.1f * m_seconds), reach * std::cos(3 * m_seconds)};
        const float left = wall.box.left(), right = wall.box.right();
        const float bottom = wall.box.bottom(), top = wall.box.top();
        drawStroke(m_renderer, {},
            {{left + sway.x, top + sway.y}, {right + sway.x, top - sway.y}, {right, bottom}, {left, bottom},
                {left + sway.x, top + sway.y}},
            color);
    }
}

void zqZariVisualizer::drawTargets()
{
    for (const zqVec2& target : screen().targets) {
        const float size = 0.05f * (1 + 0.5f * std::sin(3 * m_seconds));
        drawStroke(m_renderer, target, {{-size, 0.5f * size}, {0, -size}, {size, 0.5f * size}}, 0x00FF00);
        drawStroke(m_renderer, target, {{0, size}, {0, -size}}, 0x00FF00);
    }
}

/// Legs that swing, wings that beat, or a diamond that pulses.
static std::vector<zqVec2> shapeOf(const zqZariEnemy& enemy, float time)
{
    const auto [w, h] = zqZariEnemy::HalfSize;
    const float swing = std::sin(0.5f * time);
    if (enemy.type == 0) {
        const float e = 0.3f * h * swing;
        return {{-w, h}, {w, h}, {0.3f * w, -0.4f * h}, {1.1f * w, e - 0.6f * h}, {w, e - 0.8f * h}, {0, -0.4f * h},
            {-w, e - 0.8f * h}, {-1.1f * w, e - 0.6f * h}, {-0.3f * w, -0.4f * h}, {-w, h}};
    }
    if (enemy.type == 1) {
        const float e = 0.9f * h * swing;
        return {{-1.1f * w, 0.2f * h + e}, {-0.5f * w, 0.2f * h}, {0.5f * w, 0.2f * h}, {1.1f * w, 0.2f * h + e},
            {w, e - 0.2f * h}, {0.5f * w, -0.2f * h}, {-0.5f * w, -0.2f * h}, {-w, e - 0.2f * h},
            {-1.1f * w, 0.2f * h + e}};
    }
    const float f = 1.1f * w * (1 + 0.5f * swing);
    return {{0, h}, {f, 0}, {0, -h}, {-f, 0}, {0, h}};
}

void zqZariVisualizer::drawEnemies()
{
    for (const zqZariEnemy& enemy : screen().enemies) {
        const float time = enemy.age + ahead();
        const unsigned color = zqColorUtil::colorRGBf(1, 0.6f + 0.4f * std::sin(0.15f * time), 0.1f);
        drawStroke(m_renderer, enemy.position(ahead()), shapeOf(enemy, time), color);
    }
}

void zqZariVisualizer::drawShots()
{
    for (const Shot& shot : m_match.attempt.shots) {
        const zqVec2 place = shot.position + shot.velocity * ahead();
        const auto [w, h] = HalfShot;
        drawStroke(m_renderer, place, {{-w, -h}, {w, -h}, {w, h}, {-w, h}, {-w, -h}},
            zqColorUtil::colorForStep(float(shot.steps) / ShotTime, 0));
    }
}

void zqZariVisualizer::drawBomb()
{
    const Bomb& bomb = m_match.attempt.bomb;
    if (bomb.steps == 0 || bomb.screen != m_match.attempt.player.screen)
        return;
    const float size = randRange(0.025f, 0.045f);
    drawStroke(m_renderer, bomb.position, {{-size, size}, {size, size}, {size, -size}, {-size, -size}, {-size, size}},
        0xFFFFFF);
}

void zqZariVisualizer::drawPlayer()
{
    constexpr unsigned Body = 0x00FF00, Visor = 0x00FFFF;
    const zqZariPlayer& player = m_match.attempt.player;
    const float a = player.stride;
    const float c = zqZariPlayer::HalfSize.x * float(player.facing), h = zqZariPlayer::HalfSize.y;
    zqVectorImage figure;
    figure.begin();
    figure.add(-c, h, Body);
    figure.add(c, h, Body);
    figure.add(1.5f * c, 0.7f * h, Visor);
    figure.add(c, 0.5f * h, Visor);
    figure.add(c + 0.01f * std::sin(a), 0.06f * std::fabs(std::cos(a)) - h, Body);
    figure.add(0.01f * std::cos(a + 0.1f) - c, 0.06f * std::fabs(std::sin(a - 0.1f)) - h, Body);
    figure.add(-c, h, Body);
    figure.begin();
    figure.add(0.7f * c, 0.9f * h, 0xFFFFFF);
    figure.add(0.7f * c, 0.7f * h, 0xFFFFFF);
    if (m_keys.isHeld(Qt::Key_Up)) {
        const float tip = -h - randRange(0.05f, 0.15f);
        figure.begin();
        figure.add(-c, -h, 0xFFFF00);
        figure.add(0, tip, 0xFFFF00);
        figure.add(c, -h, 0xFFFF00);
    }
    figure.draw(m_renderer, {player.position});
}
