#include "zqSerpentVisualizer.h"

#include "zqColorUtil.h"
#include "zqGameCamera.h"
#include "zqLaserFont.h"

static constexpr float Step = 1.0f / 60;
static constexpr int StepsToStart = 30;
static constexpr int LevelCount = 30; ///< who reaches the last one has won
static constexpr int TargetsPerLevel = 20;
static constexpr zqCell FirstCell{3, 3};
static constexpr zqCell FirstWay{1, 0};
static constexpr int SnakeClearance = 3;
static constexpr int FreeWay = 8; ///< ahead of a new snake: a second
static constexpr int PickupClearance = 1;
static constexpr float RollsPerSecond = 30; ///< for a coin

static constexpr float CellSize = 1.0f / 26; ///< laser units
static constexpr float Sight = 17.571428f; ///< cells

static constexpr unsigned Red = 0xFF0000;
static constexpr unsigned DimBlue = 0x000080;
static constexpr unsigned Yellow = 0xFFFF00;

zqSerpentVisualizer::zqSerpentVisualizer()
    : zqArcadeEngine({QString(), QString()}, Step)
{
    m_keys.setFourWays();
    m_keys.setTurnsWait();
    addSound(TargetSound, "serpent/PICKUP_TARGET");
    addSound(ShrinkSound, "serpent/PICKUP_SHRINK");
    addSound(SlowSound, "serpent/PICKUP_SLOW");
    addSound(ExtraLifeSound, "serpent/PICKUP_EXTRALIFE");
    addSound(DeathSound, "serpent/SNAKE_DIE");
    addSound(LevelSound, "serpent/LEVEL_COMPLETED");
    addSound(StartSound, "serpent/GAME_START");
    m_captions.setHeight(0.8f);
    m_captions.setColors(Red, Red);
}

void zqSerpentVisualizer::startMatch()
{
    m_match = {};
    showCard({tr("Serpent"), Red, 1}, 0).then([this] { m_soundEffects.play(StartSound); }).wait(1).then([this] {
        beginLevel();
        if (m_match.maze.isClear(FirstCell, SnakeClearance) && m_match.maze.hasWay(FirstCell, FirstWay, FreeWay))
            m_match.snake = zqSnakeObj(FirstCell, FirstWay);
        getReady(1);
    });
}

void zqSerpentVisualizer::beginLevel()
{
    m_match.maze = zqSerpentMaze(m_match.level);
    m_match.powerUp = {};
    m_match.target.cell = m_match.maze.anyClearCell(PickupClearance);
    placeSnake();
}

/// It sets out in the direction of the one before.
void zqSerpentVisualizer::placeSnake()
{
    const zqCell way = m_match.snake.direction();
    m_match.snake = zqSnakeObj(m_match.maze.anyClearCell(SnakeClearance, way, FreeWay), way);
    m_match.isDead = false;
    m_match.eaten = 0;
    m_match.stepsToStart = StepsToStart;
}

zqCaptions& zqSerpentVisualizer::showCard(const Card& card, float seconds)
{
    m_match.card = card;
    return m_captions.interrupt().wait(seconds);
}

void zqSerpentVisualizer::getReady(float seconds)
{
    showCard({tr("Get Ready"), Red, seconds}, seconds);
}

void zqSerpentVisualizer::step()
{
    Match& match = m_match;
    if (match.stepsToStart > 0) {
        --match.stepsToStart;
        return turnSnake();
    }
    updatePowerUp();
    if (match.snake.update(Step)) {
        if (match.snake.isSelfIntersection())
            return die();
        turnSnake();
    }
    const zqCell next = match.snake.nextCell();
    if (!match.maze.isFree(next))
        return die();
    if (match.powerUp.secondsLeft > 0 && match.powerUp.cell == next)
        takePowerUp();
    if (match.target.cell == next)
        eatTarget();
}

static zqCell directionOf(int key)
{
    switch (key) {
    case Qt::Key_Left:
        return {-1, 0};
    case Qt::Key_Right:
        return {1, 0};
    case Qt::Key_Up:
        return {0, 1};
    case Qt::Key_Down:
        return {0, -1};
    default:
        return {};
    }
}

/// One turn a cell: of two quick presses the second waits for the next one.
void zqSerpentVisualizer::turnSnake()
{
    while (const int key = m_keys.takeNext())
        if (m_match.snake.turn(directionOf(key)))
            return;
}

/// A coin comes every three and a half minutes or so, and leaves by itself.
void zqSerpentVisualizer::updatePowerUp()
{
    zqSerpentPickup& powerUp = m_match.powerUp;
    if (powerUp.secondsLeft > 0) {
        powerUp.secondsLeft -= Step;
        return;
    }
    float chance = zqRandomGenerator::instance()->rand01();
    for (const auto& [kind, rolls] : {std::pair(zqSerpentPickup::ExtraLife, 50000.0f),
             std::pair(zqSerpentPickup::Slow, 18000.0f), std::pair(zqSerpentPickup::Shrink, 12000.0f)}) {
        chance -= Step * RollsPerSecond / rolls;
        if (chance < 0) {
            powerUp = {kind, m_match.maze.anyClearCell(PickupClearance), randRange(10, 20)};
            return;
        }
    }
}

void zqSerpentVisualizer::takePowerUp()
{
    Match& match = m_match;
    zqSnakeObj& snake = match.snake;
    match.powerUp.secondsLeft = 0;
    switch (match.powerUp.kind) {
    case zqSerpentPickup::ExtraLife:
        ++match.lives;
        return m_soundEffects.play(ExtraLifeSound);
    case zqSerpentPickup::Slow:
        snake.speed = std::max(snake.speed / 2, 1);
        return m_soundEffects.play(SlowSound);
    case zqSerpentPickup::Shrink:
        snake.decreaseLength(std::max<size_t>(snake.body().size() / 2, 1));
        return m_soundEffects.play(ShrinkSound);
    case zqSerpentPickup::Target:
        return;
    }
}

void zqSerpentVisualizer::eatTarget()
{
    if (++m_match.eaten == TargetsPerLevel)
        return completeLevel();
    m_soundEffects.play(TargetSound);
    m_match.snake.increaseLength();
    ++m_match.snake.speed;
    m_match.target.cell = m_match.maze.anyClearCell(PickupClearance);
}

void zqSerpentVisualizer::completeLevel()
{
    const int completed = m_match.level++;
    if (m_match.level == LevelCount) {
        m_match.level = completed;
        m_match.card = {tr("You Win!")};
        return endMatch({});
    }
    m_soundEffects.play(LevelSound);
    showCard({tr("Level %1 Complete").arg(completed), Yellow, 0, 0.05f}, 1).then([this] {
        m_keys.dropAllPresses(); // they were for the snake before
        beginLevel();
        getReady(1);
    });
}

void zqSerpentVisualizer::die()
{
    Match& match = m_match;
    match.isDead = true;
    if (--match.lives == 0) {
        match.card = {tr("Game Over")};
        return endMatch({});
    }
    m_soundEffects.play(DeathSound);
    const QString lives = match.lives == 1 ? tr("1 Life") : tr("%1 Lives").arg(match.lives);
    showCard({lives, Yellow, 1}, 1).then([this] {
        m_keys.dropAllPresses(); // they were for this one
        placeSnake();
        getReady(0.5f);
    });
}

void zqSerpentVisualizer::drawCard(const Card& card) const
{
    const float rest = card.fadeSeconds > 0 ? m_captions.secondsLeft() / card.fadeSeconds : 1;
    zqTavrin::zqLaserFont(card.scale * CellSize)
        .drawCentred(m_renderer, {}, card.text, zqColorUtil::mix(DimBlue, card.colour, rest));
}

void zqSerpentVisualizer::drawField(float seconds)
{
    if (state() == ZqGameState::Paused)
        return drawCard({tr("Paused")});
    if (!isMatchOn() || m_captions.isInterrupting())
        return drawCard(m_match.card);
    if (m_match.stepsToStart == 0)
        m_pulseSeconds = std::fmod(m_pulseSeconds + seconds, 2.0f);
    const float pulse = 1 - std::abs(m_pulseSeconds - 1);
    const float sinceStep = isInPlay() && m_match.stepsToStart == 0 ? Step * ahead() : 0;
    const zqVec2 eye = m_match.snake.eye(sinceStep);
    const zqGameCamera camera(m_renderer, eye - zqVec2(0.5f, 0.5f), CellSize); // a cell's corner lies in the middle
    if (!m_match.isDead)
        m_match.snake.draw(m_renderer, sinceStep);
    m_match.target.draw(m_renderer, eye, pulse);
    if (m_match.powerUp.secondsLeft > 0)
        m_match.powerUp.draw(m_renderer, eye, pulse);
    for (const auto& [from, to, colour] : m_match.maze.wallsInSight(eye, Sight)) {
        m_renderer->begin(OL_LINESTRIP);
        m_renderer->vertex(from.x, from.y, colour);
        m_renderer->vertex(to.x, to.y, colour);
        m_renderer->end();
    }
}
