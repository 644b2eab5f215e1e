#include "zqIntruders.h"

#include "zqMaths.h"
#include "zqRandomGenerator.h"

#include <algorithm>

std::optional<zqVec2> zqIntruders::advance(const zqVec2& ship)
{
    constexpr float Distance = 1.15f; ///< from the middle
    constexpr float LeastFromShip = 0.8f;
    if (--m_wait > 0)
        return {};
    m_wait = std::max(24, 60 - m_count++);

    zqVec2 place;
    do {
        place = {Distance, 0};
        place.rotate(randRange(0, zqMaths::TwoPi));
    } while (place.distance(ship) < LeastFromShip);
    return place;
}
