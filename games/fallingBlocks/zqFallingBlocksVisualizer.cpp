#include "zqFallingBlocksVisualizer.h"

using Field = zqBlockField;

static constexpr int FirstFallSteps = 16; ///< from a row to the next
static constexpr int LinesPerLevel = 20; ///< after which the pieces fall a step faster
static constexpr int PointsPerLine = 100; ///< for the first of a piece, twice that for the second and so on
static constexpr float RepeatSeconds = 0.1f;
static constexpr float FirstRepeatSeconds = 0.25f; ///< sideways
static constexpr float EndSeconds = 2;

static constexpr zqVec2 Tile{0.075f, 0.073f};
static constexpr float Foot = -0.96f; ///< of the field; the captions stand above it
static constexpr float Head = Foot + Field::Rows * Tile.y;
static constexpr float CaptionHeight = 0.915f;
static constexpr zqCell NextCell{-3, 2}; ///< middle of the next piece
static constexpr float WallGap = 0.022f;
static constexpr float Inset = 0.005f; ///< keeps the piece off the stack
static constexpr float WallFlashSeconds = 0.4f;
static constexpr float GlidesPerSecond = 22;

static zqTiles tilesAround(float middle)
{
    return {{middle - (Field::Columns - 1) * Tile.x / 2, Head - Tile.y / 2}, {Tile.x, -Tile.y}};
}

/// The middle of these cells, from that of cell (0, 0).
static zqVec2 middleOf(const std::vector<zqCell>& cells)
{
    zqVec2 sum;
    for (const zqCell cell : cells)
        sum += zqVec2(float(cell.x) * Tile.x, float(-cell.y) * Tile.y);
    return cells.empty() ? sum : sum * (1 / float(cells.size()));
}

/// A piece, around its middle.
static zqVectorImage outlineOf(const std::vector<zqCell>& cells, unsigned color)
{
    constexpr int Size = 4;
    const auto colorAt = [&](zqCell cell) {
        return std::find(cells.begin(), cells.end(), cell) != cells.end() ? color : 0;
    };
    return cellOutline(Size, Size, colorAt, {-middleOf(cells), {Tile.x, -Tile.y}}, Inset);
}

zqFallingBlocksVisualizer::zqFallingBlocksVisualizer(const zqFallingBlocksRules& rules)
    : zqArcadeEngine(tr("READY"))
    , m_rules(rules)
    , m_tiles(tilesAround(rules.middle))
{
    m_keys.setFourWays();
    m_keys.setStickPush(0.2f, 0.4f);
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
    m_captions.setColors(0x00FF00, 0x00FF00);
    m_captions.setHeight(CaptionHeight);
    m_captions.interrupt().countDown(3);
    traceStack();
    bringPiece();
}

QString zqFallingBlocksVisualizer::scoreText() const
{
    return QString("%1").arg(m_match.score, 5, 10, QChar('0'));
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
    m_match.shownPlace = piecePlace() + zqVec2(0, Tile.y);
    m_match.shownAngle = 0;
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
    if (m_keys.take(Qt::Key_Up))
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
    if (!m_match.field.turn(m_rules.slips))
        return;
    m_match.shownAngle -= zqMaths::Pi / 2;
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
    m_captions.accompany().show(scoreText(), {}, 1);
}

void zqFallingBlocksVisualizer::endGame()
{
    m_soundEffects.play(DieSound);
    if (m_rules.beginsAnew)
        m_captions.interrupt().show(tr("GAME OVER"), scoreText(), EndSeconds).then([this] { startMatch(); });
    else
        endMatch(tr("GAME OVER"));
}

void zqFallingBlocksVisualizer::traceStack()
{
    const auto colorAt = [this](zqCell cell) {
        return m_match.field.at(cell);
    };
    m_stack = cellOutline(Field::Columns, Field::Rows, colorAt, m_tiles, Inset);
}

void zqFallingBlocksVisualizer::tracePiece()
{
    m_piece = outlineOf(m_match.field.cells(), m_match.field.color());
}

zqVec2 zqFallingBlocksVisualizer::piecePlace() const
{
    return m_tiles.place(m_match.field.corner()) + middleOf(m_match.field.cells());
}

void zqFallingBlocksVisualizer::drawField(float seconds)
{
    m_match.leftFlash -= seconds;
    m_match.rightFlash -= seconds;
    const float rest = std::exp(-GlidesPerSecond * seconds);
    m_match.shownPlace = piecePlace() + (m_match.shownPlace - piecePlace()) * rest;
    m_match.shownAngle *= rest;

    drawWalls();
    m_stack.draw(m_renderer, {});
    m_piece.draw(m_renderer, {m_match.shownPlace, m_match.shownAngle});
    if (m_rules.showsNext && state() != ZqGameState::Ready)
        m_next.draw(m_renderer, {m_tiles.place(NextCell)});
}

/// Up on the right and down on the left, once round the rainbow.
void zqFallingBlocksVisualizer::drawWalls()
{
    const float reach = Field::Columns * Tile.x / 2 + WallGap;
    const auto drawWall = [&](zqVec2 from, zqVec2 to, float hue, float flash) {
        if (flash > 0)
            m_renderer->line(from.x, from.y, to.x, to.y, 0xFFFFFF);
        else
            zqRainbow::drawLine(m_renderer, {from, to}, hue + zqRainbow::step(), 0.5f);
    };
    const float left = m_rules.middle - reach, right = m_rules.middle + reach;
    drawWall({right, Foot}, {right, Head}, 0, m_match.rightFlash);
    drawWall({left, Head}, {left, Foot}, 0.5f, m_match.leftFlash);
}
