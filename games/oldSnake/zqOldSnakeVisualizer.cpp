#include "zqOldSnakeVisualizer.h"

#include "zqColorUtil.h"

static constexpr float StepSeconds = 0.2f;
static constexpr int CountdownSeconds = 3;
static constexpr int PrizeSide = 38; ///< prizes lie in these first columns and rows, as long as one is free
static constexpr int PrizesPerBonus = 8; ///< points, to be exact
static constexpr int ScoreDigits = 5;

static constexpr float FullFlash = 2;
static constexpr float FlashFade = 2.4f; ///< a second
static constexpr float CaptionHeight = 0.1f;
static constexpr unsigned CaptionColor = 0x00FF00;
static constexpr float ScoreAbove = 0.9f; ///< heights of the score, which keeps off the head
static constexpr float ScoreBelow = 0.04f;
static constexpr float CrashSeconds = 0.83f; ///< until the ring round the head is gone
static constexpr float ResultSeconds = 2;
static constexpr float CrashRadius = 0.2f;
static constexpr unsigned CrashColor = 0xFF00FF;

static constexpr int PrizePoints = 8;
static constexpr float PrizeRadius = 0.025f;
static constexpr float BonusRadius = 0.1f; ///< of the highest bonus

static constexpr float CellSize = 2.0f / zqOldSnakeVisualizer::Side;
static constexpr float FirstCell = -1 + CellSize / 2;
static const zqTiles Tiles{{FirstCell, FirstCell}, {CellSize, CellSize}};

namespace {
struct Way
{
    Qt::Key key;
    zqCell step;
    const char* sound;
};
} // namespace
static constexpr Way Ways[] = {
    {Qt::Key_Right, {1, 0}, "snaketurna"},
    {Qt::Key_Left, {-1, 0}, "snaketurnb"},
    {Qt::Key_Up, {0, 1}, "snaketurnc"},
    {Qt::Key_Down, {0, -1}, "snaketurnd"},
};

static zqCell onBoard(zqCell cell)
{
    constexpr int Side = zqOldSnakeVisualizer::Side;
    return {(cell.x + Side) % Side, (cell.y + Side) % Side};
}

zqOldSnakeVisualizer::zqOldSnakeVisualizer()
    : zqArcadeEngine(tr("READY"), StepSeconds, CountdownSeconds)
    , m_scoreLabel(ScoreAbove)
{
    m_keys.setFourWays();
    m_keys.setTurnsWait();
    m_captions.setHeight(CaptionHeight);
    m_captions.setColors(CaptionColor, CaptionColor);
    addSound(DieSound, "snakedie");
    addSound(BonusSound, "snakeeatbonus");
    addSound(PrizeSound, "snakeeatnormal");
    for (size_t i = 0; i < std::size(Ways); ++i)
        addSound(TurnSound + int(i), Ways[i].sound);
    if (zqQSound* right = m_soundEffects[TurnSound])
        right->setForce(false);
}

void zqOldSnakeVisualizer::startMatch()
{
    const bool wentLeft = m_match.heading.x < 0;
    m_match = {};
    if (wentLeft) {
        m_match.heading = {-1, 0};
        m_match.path.back() = m_match.path.front() + zqCell{1, 0};
    }
    traceSnake(1);
    showScore(ScoreAbove);
    placePrize();
    m_captions.interrupt().countDown(CountdownSeconds);
}

/// The countdown stands below.
void zqOldSnakeVisualizer::onGamePlay()
{
    m_match.isWaiting = true;
    showScore(ScoreAbove);
}

void zqOldSnakeVisualizer::step()
{
    ageBonus();
    turn();
    auto& path = m_match.path;
    const zqCell next = onBoard(path.front() + m_match.heading);
    // The tail makes room in the same step, unless the snake grows.
    const auto bodyEnd = path.end() - (m_match.isFed ? 1 : 2);
    const bool isBlocked = std::find(path.begin(), bodyEnd, next) != bodyEnd;
    path.push_front(next);
    if (!std::exchange(m_match.isFed, false))
        path.pop_back();
    traceSnake(path.size() - 1);
    if (isBlocked)
        return crash();
    if (m_match.hasPrize && next == m_match.prize)
        eat();
}

/// A bonus that nobody fetches ends as a single point.
void zqOldSnakeVisualizer::ageBonus()
{
    if (!m_match.hasPrize || !m_match.isBonus || --m_match.bonus > 0)
        return;
    ++m_match.score;
    m_match.bonus = MostBonus;
    placePrize();
}

/// One turn a step: two quick ones follow each other. A key held since before the countdown counts, too.
void zqOldSnakeVisualizer::turn()
{
    const auto turns = [this](const Way& way) {
        return (way.step.x == 0) != (m_match.heading.x == 0);
    };
    const bool wasWaiting = std::exchange(m_match.isWaiting, false);
    while (const int key = m_keys.takeNext())
        for (size_t i = 0; i < std::size(Ways); ++i)
            if (Ways[i].key == key && turns(Ways[i]))
                return turnTo(i);
    for (size_t i = 0; wasWaiting && i < std::size(Ways); ++i)
        if (m_keys.isHeld(Ways[i].key) && turns(Ways[i]))
            return turnTo(i);
}

void zqOldSnakeVisualizer::turnTo(size_t way)
{
    m_match.heading = Ways[way].step;
    m_soundEffects.play(TurnSound + int(way));
}

void zqOldSnakeVisualizer::eat()
{
    m_match.isFed = true;
    m_match.flash = FullFlash;
    m_match.score += m_match.isBonus ? m_match.bonus : 1;
    showScoreOffHead();
    m_soundEffects.play(m_match.isBonus ? BonusSound : PrizeSound);
    placePrize();
}

void zqOldSnakeVisualizer::showScore(float height)
{
    m_scoreLabel.showScore(m_match.score, ScoreDigits);
    m_scoreLabel.setHeight(height);
}

void zqOldSnakeVisualizer::showScoreOffHead()
{
    showScore(m_match.path.front().y < Side / 2 ? ScoreAbove : ScoreBelow);
}

void zqOldSnakeVisualizer::placePrize()
{
    zqGrid<bool> isTaken(Side, Side);
    for (size_t i = 0; i + 1 < m_match.path.size(); ++i)
        isTaken.set(m_match.path[i], true);
    const auto freeCells = [&](int side) {
        std::vector<zqCell> cells;
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x)
                if (!isTaken.at({x, y}))
                    cells.push_back({x, y});
        return cells;
    };
    std::vector<zqCell> cells = freeCells(PrizeSide);
    if (cells.empty())
        cells = freeCells(Side);
    m_match.hasPrize = !cells.empty();
    m_match.isBonus = m_match.score > 0 && m_match.score % PrizesPerBonus == 0;
    if (m_match.hasPrize)
        m_match.prize = pick(cells);
}

void zqOldSnakeVisualizer::crash()
{
    m_match.hasCrashed = true;
    m_soundEffects.play(DieSound);
    showScoreOffHead();
    m_captions.interrupt().wait(ResultSeconds).then([this] { startMatch(); });
}

/// So many cells of it, from the head on.
void zqOldSnakeVisualizer::traceSnake(size_t length)
{
    zqGrid<bool> isBody(Side, Side);
    for (size_t i = 0; i < length; ++i)
        isBody.set(m_match.path[i], true);
    m_outline = cellOutline(
        Side, Side, [&](zqCell cell) { return isBody.at(cell) ? zqVectorImage::OwnerColor : 0; }, Tiles);
}

void zqOldSnakeVisualizer::drawField(float)
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds(); // also in a pause
    m_match.flash = std::max(0.0f, m_match.flash - FlashFade * seconds);
    if (m_match.hasCrashed)
        m_match.sinceCrash += seconds;
    drawSnake();
    drawPrize();
    drawCrash();
    if (m_match.flash > 0 || (!isInPlay() && state() != ZqGameState::Paused))
        m_scoreLabel.innerDraw(m_renderer);
}

/// After a crash it shrinks into its head, by a cell a step.
void zqOldSnakeVisualizer::drawSnake()
{
    if (m_match.hasCrashed) {
        const int rest = int(m_match.path.size()) - 1 - int(m_match.sinceCrash / StepSeconds);
        traceSnake(size_t(std::max(0, rest)));
    }
    m_outline.draw(
        m_renderer, {}, zqColorUtil::mix(zqColorUtil::colorForStep(zqRainbow::step(), 0), 0xFFFFFF, m_match.flash));
}

/// A ball of light that never stands still; a bonus is a large one, which shrinks.
void zqOldSnakeVisualizer::drawPrize()
{
    if (!m_match.hasPrize)
        return;
    const float radius = m_match.isBonus ? BonusRadius * float(m_match.bonus) / float(MostBonus) : PrizeRadius;
    const zqVec2 middle = Tiles.place(m_match.prize);
    m_renderer->begin(OL_LINESTRIP);
    for (int i = 0; i < PrizePoints; ++i) {
        const zqVec2 place = middle + zqVec2(randRange(-radius, radius), randRange(-radius, radius));
        if (zqMaths::isValidLaserPoint(place))
            m_renderer->vertex(place.x, place.y, m_match.isBonus ? 0x0000FF : 0xFF0000);
    }
    m_renderer->end();
}

/// A ring that grows from the head in the second half of that time.
void zqOldSnakeVisualizer::drawCrash()
{
    const float part = 2 * m_match.sinceCrash / CrashSeconds - 1;
    if (part <= 0 || part >= 1)
        return;
    const zqVec2 place = Tiles.place(m_match.path.front());
    const unsigned color = zqColorUtil::shaded(zqColorUtil::mix(0xFFFFFF, CrashColor, part), (1 - part) / 2);
    m_renderer->drawCircle(place.x, place.y, CrashRadius * part, color, 0, 32);
}
