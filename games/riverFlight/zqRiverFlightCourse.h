#pragma once

#include "zqRect.h"

#include <optional>
#include <vector>

/// The land along the river of "Daruz Ozadi": banks, islands and spits that come from above without end.
class zqRiverFlightCourse
{
public:
    /// Goes on above the picture where land is missing. Returns the places of new bridges.
    std::vector<zqRect> extend();
    void flow(float way);
    bool isLand(const zqRect& box) const;
    /// Closed lines round land that hangs together; the outer sides of the banks lie outside the picture.
    std::vector<std::vector<zqVec2>> outlines() const;

private:
    /// Banks on both sides, or one piece of land.
    using Row = std::vector<zqRect>;

    std::vector<Row> m_rows; ///< the lowest one first
};
