#include "FilterTelescope.h"

#include <algorithm>

static constexpr float Magnification = 1.56f; ///< in the middle, none towards the rim
static constexpr float WindowScale = 0.8f;

void FilterTelescope::process(zqVertex& point)
{
    const float squaredRadius = point.x() * point.x() + point.y() * point.y();
    const float scale = Magnification - std::clamp(squaredRadius / 1.539f - 0.125f, 0.0f, Magnification - 1);
    point.x() *= scale;
    point.y() *= scale;
    m_window.process(point);
    point.x() = std::clamp(point.x() * WindowScale, -1.0f, 1.0f);
    point.y() = std::clamp(point.y() * WindowScale, -1.0f, 1.0f);
}
