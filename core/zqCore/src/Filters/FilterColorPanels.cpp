#include "FilterColorPanels.h"

#include "zqClamp.h"
#include "zqFilterMath.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cstdlib>

static constexpr float NextHue = 0.382f; ///< the golden angle: neighbours in time always differ clearly
static constexpr float SpreadPerSecond = 14; ///< panels
static constexpr float ShortestWait = 0.25f; ///< seconds between two drops
static constexpr float LongestWait = 5;
static constexpr float CrumblePerSecond = 1 / 5.0f;
static constexpr float TileShare = 0.2f; ///< of the crumbling that one tile takes

FilterColorPanels::FilterColorPanels(bool crumble)
    : m_isCrumbling(crumble)
    , m_hue(zqFilterMath::rand01())
{
    for (Drop& drop : m_drops)
        drop.hue = m_hue;
    breakAgain();
}

void FilterColorPanels::drop()
{
    m_sinceDrop = 0;
    m_hue = zqFilterMath::cycle01(m_hue + NextHue);
    std::rotate(m_drops.begin(), m_drops.end() - 1, m_drops.end());
    auto* random = zqRandomGenerator::instance();
    m_drops.front() = {random->generate(0, Side - 1), random->generate(0, Side - 1), 0, m_hue};
}

/// Draws a new order in which the tiles break: the top ones first, but raggedly.
void FilterColorPanels::breakAgain()
{
    for (int i = 0; i < int(m_order.size()); ++i)
        m_order[size_t(i)] = 0.6f * (1 - float(i / Side) / Side) + 0.4f * zqFilterMath::rand01();
}

void FilterColorPanels::advance(float seconds, const zqMusic&, bool onBeat)
{
    if (m_isCrumbling) {
        m_progress += seconds * CrumblePerSecond;
        if (m_progress >= 1) {
            m_progress = 0;
            m_hue = zqFilterMath::cycle01(m_hue + NextHue);
            breakAgain();
        }
        return;
    }
    m_sinceDrop += seconds;
    if ((onBeat && m_sinceDrop > ShortestWait) || m_sinceDrop > LongestWait)
        drop();
    for (Drop& drop : m_drops)
        drop.reach += SpreadPerSecond * seconds;
}

void FilterColorPanels::paint(zqVertex& point, float light)
{
    const int column = std::min(int(clamp01((point.x() + 1) / 2) * Side), Side - 1);
    const int row = std::min(int(clamp01((point.y() + 1) / 2) * Side), Side - 1);
    setColor(point, (m_isCrumbling ? crumbColor(column, row) : panelColor(column, row)) * light);
}

zqRgb FilterColorPanels::panelColor(int column, int row) const
{
    for (const Drop& drop : m_drops) {
        const auto distance = float(std::max(std::abs(column - drop.column), std::abs(row - drop.row)));
        if (distance > drop.reach)
            continue;
        const bool isEdge = drop.reach - distance < 1;
        const float shade = (column + row) % 2 ? 1 : 0.6f;
        return isEdge ? zqRgb(1, 1, 1) : hsv(drop.hue, 1, shade);
    }
    return hsv(m_drops.back().hue, 1, 1);
}

zqRgb FilterColorPanels::crumbColor(int column, int row) const
{
    const float order = m_order[size_t(row * Side + column)];
    const float broken = clamp01((m_progress - order * (1 - TileShare)) / TileShare);
    const float tint = 0.12f * (order - 0.5f);
    if (broken < 0.5f)
        return hsv(m_hue + tint, 1, 1 - 2 * broken);
    return hsv(m_hue + NextHue + tint, 1, 2 * broken - 1);
}
