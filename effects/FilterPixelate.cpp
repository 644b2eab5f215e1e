#include "FilterPixelate.h"

#include "zqFilterMath.h"

#include <cmath>

static constexpr float CellsA = 18; ///< over the width of the picture
static constexpr float LinesB = 6;

/// The beam goes dark on its way to another cell.
void FilterPixelate::rest(zqVertex& point, const Cell& cell)
{
    if (cell.x != m_lastCell.x || cell.y != m_lastCell.y)
        point.clearColor();
    m_lastCell = cell;
}

/// A stroke changes from a row to a column, or back, by way of their crossing: it would cut through the cell otherwise.
void FilterPixelate::followLines(float& x, float& y, const Cell& cell, bool isLit)
{
    const bool isOnRow = std::fabs(cell.y - y) < std::fabs(cell.x - x);
    const bool isCrossing = m_isLit && isLit && isOnRow != m_isOnRow;
    (isOnRow ? y : x) = isOnRow ? cell.y : cell.x;
    if (isCrossing)
        (isOnRow ? x : y) = m_line;
    m_isLit = isLit;
    m_isOnRow = isOnRow;
    m_line = isOnRow ? cell.y : cell.x;
}

void FilterPixelate::process(zqVertex& point)
{
    float x = point.x();
    float y = point.y();
    zqFilterMath::xy2to1(x, y);
    x = clamp01(x);
    y = clamp01(y);
    const float cells = m_isB ? LinesB : CellsA;
    const Cell cell{std::round(x * cells) / cells, std::round(y * cells) / cells};
    if (m_isB) {
        followLines(x, y, cell, !point.isBlank());
    } else {
        rest(point, cell);
        x = cell.x;
        y = cell.y;
    }
    zqFilterMath::xy1to2(x, y);
    point.x() = x;
    point.y() = y;
}
