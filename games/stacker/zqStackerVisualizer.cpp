#include "zqStackerVisualizer.h"

static constexpr float StepSeconds = 1.0f / 60;
static constexpr float Block = 0.2f;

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
    moveRow();
}

void zqStackerVisualizer::drawField(float)
{
    const auto& tower = m_match.tower;
    m_countLabel.innerDraw(m_renderer);
    if (m_match.row.width > 0 && tower.size() < Rows)
        drawRow(m_match.row, int(tower.size()));
    for (size_t i = 0; i < tower.size(); ++i)
        drawRow(tower[i], int(i));
}

/// Its blocks in one box.
void zqStackerVisualizer::drawRow(const Row& row, int height)
{
    const float x = -1 + Block * float(row.left), right = -1 + Block * float(row.right());
    const float y = -1 + Block * float(height), top = y + Block;
    m_renderer->begin(OL_LINESTRIP);
    for (const zqVec2& corner : {zqVec2(x, y), zqVec2(right, y), zqVec2(right, top), zqVec2(x, top), zqVec2(x, y)})
        m_renderer->vertex(corner.x, corner.y, rowColor(height));
    m_renderer->end();
}
