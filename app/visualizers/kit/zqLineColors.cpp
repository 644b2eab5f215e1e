#include "zqLineColors.h"

#include "zqColorUtil.h"

#include <algorithm>
#include <cmath>

unsigned shadedByDepth(unsigned color, float depth, float shade)
{
    return zqColorUtil::shaded(color, (depth + 1) / 2 * shade);
}

unsigned dimmedInMiddle(unsigned color, const zqVec3& place)
{
    constexpr float Middle = 0.2f;
    return zqColorUtil::shaded(color, std::max(0.0f, 1 - std::hypot(place.x, place.y) / Middle));
}

static unsigned strongestChannel(unsigned color)
{
    return std::max({color >> 16 & 0xFF, color >> 8 & 0xFF, color & 0xFF});
}

unsigned blended(unsigned from, unsigned to, float way)
{
    const unsigned mixed = zqColorUtil::mix(from, to, way);
    const unsigned strongest = strongestChannel(mixed);
    if (strongest == 0)
        return mixed;
    const float wanted
        = zqColorUtil::lerpF(float(strongestChannel(from)), float(strongestChannel(to)), std::clamp(way, 0.0f, 1.0f));
    const float times = wanted / float(strongest);
    const auto channel = [&](int shift) {
        return unsigned(float(mixed >> shift & 0xFF) * times) << shift;
    };
    return channel(16) | channel(8) | channel(0);
}

bool isOnDash(float place, int pieces, float length)
{
    if (pieces < 2)
        return true;
    // The dashes begin at the odd pieces; one that reaches farther than the next lights everything.
    const float position = place * float(pieces) - 1;
    const float pair = std::floor(position / 2);
    return position >= 0 && int(2 * pair + 1) < pieces && position - 2 * pair <= length;
}
