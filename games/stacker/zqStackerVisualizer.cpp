#include "zqStackerVisualizer.h"

#include "zqColorUtil.h"
#include "zqGrid.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr float Block = 0.2f;
static constexpr float Inset = 0.012f; ///< between rows and towards the picture's edge
static constexpr float GlideSeconds = 0.03f; ///< of a row to its next column; it stands there for the rest
static constexpr float Gravity = 5;
static constexpr float FlashFade = 3; ///< a second
static constexpr zqTiles Tiles{{-1 + Block / 2, -1 + Block / 2}, {Block, Block}};

static unsigned rowColor(int row)
{
    static constexpr unsigned Colors[] = {0xFF0000, 0x00FF00, 0x0000FF, 0xFF00FF, 0xFFFFFF};
    return Colors[std::min(row / 2, 4)];
}

/// Between two columns; the higher the tower, the faster.
static float moveSeconds(size_t towerHeight)
{
    return 0.15f - 0.012f * float(towerHeight);
}

/// Blocks in one box, around its middle.
static zqVectorImage box(int width, unsigned color)
{
    const float x = float(width) * Block / 2 - Inset;
    const float y = Block / 2 - Inset;
    return {{{{-x, -y, color}, {x, -y, color}, {x, y, color}, {-x, y, color}, {-x, -y, color}}}, {}};
}

/// The middle of blocks, the first of them in that column.
static zqVec2 middle(float left, int width, int row)
{
    return {-1 + Block * (left + float(width) / 2), -1 + Block * (float(row) + 0.5f)};
}

zqStackerVisualizer::zqStackerVisualizer()
    : zqArcadeEngine(tr("STACKER"), StepSeconds)
{
    for (int row = 0; row < Rows; ++row)
        addSound(row, QString("laserPeg/note%1").arg(Rows - 1 - row)); // up the scale
}

QString zqStackerVisualizer::scoreText() const
{
    return m_match.tower.empty() ? QString() : QString::number(m_match.tower.size());
}

void zqStackerVisualizer::startMatch()
{
    m_match = {};
    m_place = float(m_match.row.left);
    m_tower.clear();
    m_pieces.clear();
    m_landingFlash = m_victory = 0;
    m_captions.interrupt().countDown(3);
}

void zqStackerVisualizer::step()
{
    if (m_keys.takeNextKey()) {
        placeRow();
        return;
    }
    m_match.sinceMove += StepSeconds;
    const float seconds = moveSeconds(m_match.tower.size());
    if (m_match.sinceMove >= seconds) {
        m_match.sinceMove -= seconds;
        moveRow();
    }
}

void zqStackerVisualizer::moveRow()
{
    Row& row = m_match.row;
    row.left += m_match.way;
    if (row.left >= 0 && row.right() <= Columns)
        return;
    m_match.way = -m_match.way;
    row.left += 2 * m_match.way;
}

void zqStackerVisualizer::placeRow()
{
    auto& [row, way, sinceMove, tower] = m_match;
    const Row below = tower.empty() ? row : tower.back();
    const int left = std::max(row.left, below.left);
    const int right = std::min(row.right(), below.right());
    if (left >= right) {
        dropPiece(row, row.left < below.left ? 1.0f : -1.0f);
        row.width = 0;
        endMatch(tr("Game over!"));
        return;
    }
    if (row.left < left)
        dropPiece({row.left, left - row.left}, 1);
    if (row.right() > right)
        dropPiece({right, row.right() - right}, -1);
    if (!tower.empty() && right - left == row.width)
        celebrate(row);

    row = {left, right - left};
    m_soundEffects.play(int(tower.size()));
    tower.push_back(row);
    m_tower = cellOutline(
        Columns, Rows,
        [&tower = tower](zqCell cell) {
            const bool isFilled = cell.y < int(tower.size()) && cell.x >= tower[size_t(cell.y)].left
                && cell.x < tower[size_t(cell.y)].right();
            return isFilled ? rowColor(cell.y) : 0;
        },
        Tiles, Inset);
    m_landingFlash = 1;
    if (tower.size() == Rows) {
        for (const int x : {left, right})
            addSparks(middle(float(x), 0, Rows - 1), 30, 1.6f, 1.2f);
        endMatch(tr("You win!"));
        return;
    }
    sinceMove = 0;
    m_place = float(left);
    moveRow();
}

void zqStackerVisualizer::dropPiece(const Row& blocks, float spin)
{
    const int height = int(m_match.tower.size());
    m_pieces.push_back(
        {box(blocks.width, rowColor(height)), {middle(float(blocks.left), blocks.width, height)}, 0.6f, spin});
}

/// Nothing was cut off.
void zqStackerVisualizer::celebrate(const Row& row)
{
    const int height = int(m_match.tower.size());
    for (int x = row.left; x <= row.right(); ++x)
        addSparks(middle(float(x), 0, height) - zqVec2(0, Block / 2), 2, 0.7f, 0.4f, {rowColor(height), 0xFFFFFF});
}

void zqStackerVisualizer::drawField(float seconds)
{
    animate(seconds);
    drawTower();
    for (const Piece& piece : m_pieces)
        piece.image.draw(m_renderer, piece.pose);
    const int height = int(m_match.tower.size());
    if (m_match.row.width > 0 && height < Rows)
        box(m_match.row.width, rowColor(height)).draw(m_renderer, {middle(m_place, m_match.row.width, height)});
}

void zqStackerVisualizer::animate(float seconds)
{
    const float way = float(m_match.row.left) - m_place;
    m_place += std::copysign(std::min(std::abs(way), seconds / GlideSeconds), way);
    m_landingFlash = std::max(0.0f, m_landingFlash - FlashFade * seconds);
    if (m_match.tower.size() == Rows)
        m_victory += seconds;
    for (Piece& piece : m_pieces) {
        piece.speed -= Gravity * seconds;
        piece.pose.position.y += piece.speed * seconds;
        piece.pose.position.x -= piece.spin * 0.3f * seconds;
        piece.pose.angle += piece.spin * seconds;
        piece.dead = piece.pose.position.y < -1.5f;
    }
    removeDead(m_pieces);
}

/// The row that landed last lights up; a finished tower runs through all colours.
void zqStackerVisualizer::drawTower()
{
    const float top = -1 + Block * float(m_match.tower.size() - 1);
    m_tower.draw(m_renderer, {}, [&](unsigned color, const zqVec2& place) {
        if (m_victory > 0) {
            const size_t count = zqRainbow::Colors.size();
            return zqRainbow::Colors[size_t(8 * (place.y + 1) + 16 * m_victory) % count];
        }
        return place.y > top ? zqColorUtil::mix(color, 0xFFFFFF, m_landingFlash) : color;
    });
}
