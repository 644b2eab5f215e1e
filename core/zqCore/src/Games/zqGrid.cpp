#include "zqGrid.h"

#include <cmath>

zqVec2 zqTiles::place(zqCell cell) const
{
    const float shift = cell.y % 2 != 0 ? oddShift : 0;
    return {first.x + float(cell.x) * size.x + shift, first.y + float(cell.y) * size.y};
}

zqCell zqTiles::cellAt(zqVec2 place) const
{
    const int row = int(std::lround((place.y - first.y) / size.y));
    const float shift = row % 2 != 0 ? oddShift : 0;
    return {int(std::lround((place.x - shift - first.x) / size.x)), row};
}

zqGrid<char> readMap(const QString&)
{
    return {};
}

zqVectorImage cellOutline(int, int, const std::function<unsigned(zqCell)>&, const zqTiles&, float)
{
    return {};
}
