#include "zqFallingBlocksVisualizer.h"

using Field = zqBlockField;

static constexpr int FirstFallSteps = 16; ///< from a row to the next
static constexpr int LinesPerLevel = 20; ///< after which the pieces fall a step faster
static constexpr int PointsPerLine = 100; ///< for the first of a piece, twice that for the second and so on
static constexpr float RepeatSeconds = 0.1f;
static constexpr float FirstRepeatSeconds = 0.25f; ///< sideways and turning
static constexpr float EndSeconds = 2;

static constexpr float RowsSeconds = 0.83f; ///< in which the score shows after full rows
static constexpr int ScoreDigits = 5;

static constexpr zqVec2 Tile{0.075f, 0.073f};
static constexpr float Left = -0.5f; ///< of the field; beside it hangs the next piece
static constexpr float Foot = -0.73f;
static constexpr float Head = Foot + Field::Rows * Tile.y;
static constexpr float NextLeft = -0.8f;
static constexpr float LeftWall = -0.52f;
static constexpr float RightWall = 0.65f;
static constexpr float Inset = 0.005f; ///< keeps the piece off the stack
static constexpr float WallFlashSeconds = 0.4f;

/// Cells from this corner on.
static zqTiles tilesFrom(float left, float top)
{
    return {{left + Tile.x / 2, top - Tile.y / 2}, {Tile.x, -Tile.y}};
}
static const zqTiles Tiles = tilesFrom(Left, Head);

/// A piece, around the middle of its cell (0, 0).
static zqVectorImage outlineOf(const std::vector<zqCell>& cells, unsigned color)
{
    constexpr int Size = 4;
    const auto colorAt = [&](zqCell cell) {
        return std::find(cells.begin(), cells.end(), cell) != cells.end() ? color : 0;
    };
    return cellOutline(Size, Size, colorAt, {{}, Tiles.size}, Inset);
}

zqFallingBlocksVisualizer::zqFallingBlocksVisualizer(const zqFallingBlocksRules& rules)
    : zqArcadeEngine(tr("READY"))
    , m_rules(rules)
    , m_scoreLabel(0.9f)
{
    m_keys.setFourWays();
    m_keys.setStickPush(0.2f, 0.4f);
    m_captions.setColors(0x00FF00, 0x00FF00);
    m_captions.setHeight(0.05f);
    addSound(DieSound, "blocksdie");
    addSound(OneLineSound, "blocksoneline");
    addSound(OneLineSound + 1, "blockstwoline");
    addSound(OneLineSound + 2, "blocksthreeline");
    addSound(OneLineSound + 3, "blocksfourline");
    addSound(StopSound, "blocksturn");
    addSound(MoveSound, "blocksland", 0.4f);
    if (zqQSound* stop = m_soundEffects[StopSound])
        stop->setForce(false);
}

void zqFallingBlocksVisualizer::startMatch()
{
    m_match = {};
    m_match.next = &drawLot();
    showScore(0);
    m_captions.interrupt().countDown(3);
    traceStack();
    bringPiece();
}

void zqFallingBlocksVisualizer::showScore(float seconds)
{
    m_scoreLabel.showScore(m_match.score, ScoreDigits);
    m_match.scoreSeconds = seconds;
}

const zqBlockPiece& zqFallingBlocksVisualizer::drawLot() const
{
    return m_rules.pieces[zqRandomGenerator::instance()->generate(0, m_rules.pieceCount - 1)];
}

void zqFallingBlocksVisualizer::bringPiece()
{
    const bool hasRoom = m_match.field.enter(*m_match.next);
    m_match.next = &drawLot();
    m_match.sinceFall = 0;
    m_next = outlineOf(m_match.next->places(), m_match.next->color);
    tracePiece();
    if (!hasRoom)
        endGame();
}

void zqFallingBlocksVisualizer::step()
{
    if (m_keys.repeats(Qt::Key_Left, RepeatSeconds, FirstRepeatSeconds))
        push(-1, m_match.leftFlash);
    if (m_keys.repeats(Qt::Key_Right, RepeatSeconds, FirstRepeatSeconds))
        push(1, m_match.rightFlash);
    if (m_keys.repeats(Qt::Key_Up, RepeatSeconds, FirstRepeatSeconds))
        turn();
    const bool isPulled = m_keys.repeats(Qt::Key_Down, RepeatSeconds);
    m_match.score += int(isPulled);
    const bool isDue = ++m_match.sinceFall >= std::max(1, FirstFallSteps - m_match.lines / LinesPerLevel);
    if (isDue)
        m_match.sinceFall = 0;
    if ((isPulled || isDue) && !m_match.field.move({0, 1}))
        land();
}

void zqFallingBlocksVisualizer::push(int way, float& wallFlash)
{
    m_soundEffects.play(MoveSound);
    if (m_match.field.move({way, 0}))
        return;
    wallFlash = WallFlashSeconds;
    m_soundEffects.play(StopSound);
}

void zqFallingBlocksVisualizer::turn()
{
    m_soundEffects.play(MoveSound);
    if (m_match.field.turn(m_rules.slips))
        tracePiece();
}

void zqFallingBlocksVisualizer::land()
{
    m_soundEffects.play(StopSound);
    m_match.field.settle();
    const std::vector<int> rows = m_match.field.fullRows();
    if (!rows.empty())
        clearRows(rows);
    traceStack();
    bringPiece();
}

void zqFallingBlocksVisualizer::clearRows(const std::vector<int>& rows)
{
    m_match.field.remove(rows);
    const int count = int(rows.size());
    m_match.lines += count;
    m_match.score += PointsPerLine * count * (count + 1) / 2;
    m_soundEffects.play(OneLineSound + count - 1);
    showScore(RowsSeconds);
}

void zqFallingBlocksVisualizer::endGame()
{
    m_soundEffects.play(DieSound);
    m_match.leftFlash = WallFlashSeconds;
    showScore(EndSeconds);
    if (m_rules.beginsAnew)
        m_captions.interrupt().show(tr("GAME OVER"), {}, EndSeconds).then([this] { startMatch(); });
    else
        endMatch(tr("GAME OVER"));
}

void zqFallingBlocksVisualizer::traceStack()
{
    const auto colorAt = [this](zqCell cell) {
        return m_match.field.at(cell);
    };
    m_stack = cellOutline(Field::Columns, Field::Rows, colorAt, Tiles, Inset);
}

void zqFallingBlocksVisualizer::tracePiece()
{
    m_piece = outlineOf(m_match.field.cells(), m_match.field.color());
}

void zqFallingBlocksVisualizer::drawField(float)
{
    const float seconds = m_renderer->getLastFrameDeltaSeconds(); // also in a pause
    m_match.leftFlash -= seconds;
    m_match.rightFlash -= seconds;
    m_match.scoreSeconds -= seconds;

    drawWalls();
    m_stack.draw(m_renderer, {});
    m_piece.draw(m_renderer, {Tiles.place(m_match.field.corner())});
    if (m_rules.showsNext && state() != ZqGameState::Ready && !shownCaptions().isInterrupting())
        m_next.draw(m_renderer, {tilesFrom(NextLeft, Head).first});
    if (m_match.scoreSeconds > 0 || state() == ZqGameState::Ready || playingState() == ZqGameState::GameOver)
        m_scoreLabel.innerDraw(m_renderer);
}

/// Up on the right and down on the left, once round the rainbow.
void zqFallingBlocksVisualizer::drawWalls()
{
    const auto drawWall = [&](zqVec2 from, zqVec2 to, float hue, float flash) {
        if (flash > 0)
            m_renderer->line(from.x, from.y, to.x, to.y, 0xFFFFFF);
        else
            zqRainbow::drawLine(m_renderer, {from, to}, hue - zqRainbow::step(), -0.5f);
    };
    drawWall({RightWall, Foot}, {RightWall, Head}, 0, m_match.rightFlash);
    drawWall({LeftWall, Head}, {LeftWall, Foot}, 0.5f, m_match.leftFlash);
}
