#include "FilterPixelate.h"

#include "zqFilterMath.h"

#include <cmath>

static constexpr float CellsA = 18; ///< over the width of the picture
static constexpr float LinesB = 6;

FilterPixelate::Cell FilterPixelate::s_lastCell;

void FilterPixelate::process(zqVertex& point)
{
    float x = point.x();
    float y = point.y();
    zqFilterMath::xy2to1(x, y);
    zqFilterMath::clamp01p(x);
    zqFilterMath::clamp01p(y);
    const float cells = m_isB ? LinesB : CellsA;
    const Cell cell{std::round(x * cells) / cells, std::round(y * cells) / cells};
    if (!m_isB) {
        // The beam goes dark on its way to another cell.
        if (cell.x != s_lastCell.x || cell.y != s_lastCell.y)
            point.clearColor();
        s_lastCell = cell;
        x = cell.x;
        y = cell.y;
    } else if (std::fabs(cell.y - y) < std::fabs(cell.x - x)) {
        y = cell.y;
    } else {
        x = cell.x;
    }
    zqFilterMath::xy1to2(x, y);
    point.x() = x;
    point.y() = y;
}
