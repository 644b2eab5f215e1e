#include "zqStackerVisualizer.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr float Block = 0.2f;
static constexpr float Inset = 0.012f; ///< between rows and towards the picture's edge
static constexpr float GlideSeconds = 0.03f; ///< of a row to its next column; it stands there for the rest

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

zqStackerVisualizer::zqStackerVisualizer()
    : zqArcadeEngine(QString(), StepSeconds)
{
    for (int row = 0; row < Rows; ++row)
        addSound(row, QString("laserPeg/note%1").arg(Rows - 1 - row)); // up the scale
}

/// At the top right.
void zqStackerVisualizer::showCount()
{
    m_countLabel.setText(QString::number(m_match.tower.size()));
    m_countLabel.setPosition({0.9f - m_countLabel.getWidth() / 2, 0.9f - m_countLabel.getHeight() / 2});
}

void zqStackerVisualizer::startMatch()
{
    m_match = {};
    m_place = float(m_match.row.left);
    showCount();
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
        row.width = 0;
        endMatch(tr("Game over!"));
        return;
    }
    row = {left, right - left};
    m_soundEffects.play(int(tower.size()));
    tower.push_back(row);
    showCount();
    if (tower.size() == Rows) {
        endMatch(tr("You win!"));
        return;
    }
    sinceMove = 0;
    m_place = float(left);
    moveRow();
}

void zqStackerVisualizer::drawField(float seconds)
{
    const Row& row = m_match.row;
    const auto& tower = m_match.tower;
    const float rest = float(row.left) - m_place;
    m_place += std::copysign(std::min(std::abs(rest), seconds / GlideSeconds), rest);
    m_countLabel.innerDraw(m_renderer);
    if (row.width > 0 && tower.size() < Rows)
        drawRow(m_place, row.width, int(tower.size()));
    for (size_t i = 0; i < tower.size(); ++i)
        drawRow(float(tower[i].left), tower[i].width, int(i));
}

/// Its blocks in one box, the first of them in that column.
void zqStackerVisualizer::drawRow(float left, int width, int row)
{
    const float x = -1 + Block * left + Inset, right = -1 + Block * (left + float(width)) - Inset;
    const float y = -1 + Block * float(row) + Inset, top = y + Block - 2 * Inset;
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {zqVec2(x, y), zqVec2(right, y), zqVec2(right, top), zqVec2(x, top), zqVec2(x, y)})
        m_renderer->vertex(corner.x, corner.y, rowColor(row));
    m_renderer->end();
}
