#include "zqLineColors.h"

#include "zqColorUtil.h"

#include <cmath>

unsigned shadedByDepth(unsigned color, float depth, float shade)
{
    return zqColorUtil::shaded(color, (depth + 1) / 2 * shade);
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
