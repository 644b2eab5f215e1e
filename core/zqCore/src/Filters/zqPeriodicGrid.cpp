#include "zqPeriodicGrid.h"

#include "zqFilterMath.h"

#include <algorithm>

namespace {
/// A place on one axis of a periodic grid: the value before it, the one behind it, and the way between them.
struct GridPlace
{
    int before;
    int behind;
    float fraction;

    GridPlace(float position, int count)
    {
        const float place = zqFilterMath::cycle01(position) * float(count);
        before = std::min(int(place), count - 1);
        behind = before + 1 < count ? before + 1 : 0;
        fraction = clamp01(place - float(before));
    }
};
} // namespace

float readPeriodicGrid(const float* values, int columns, int rows, float u, float v)
{
    const GridPlace column(u, columns);
    const GridPlace row(v, rows);
    const auto alongRow = [&](int r) {
        const float* line = values + r * columns;
        return line[column.before] + (line[column.behind] - line[column.before]) * column.fraction;
    };
    const float before = alongRow(row.before);
    return before + (alongRow(row.behind) - before) * row.fraction;
}
