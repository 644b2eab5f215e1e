#include "zqBeatWarm.h"

#include "zqClamp.h"
#include "zqSpectAdvanced.h"

#include <algorithm>
#include <cmath>

float zqBeatWarm::update(const zqSpectAdvanced* spectrum, float beatStep)
{
    const float rise = m_rise.update(clamp01(spectrum->maxZ / 10), beatStep);
    return warmth = std::cbrt(4 * std::max(rise, 0.0f));
}
