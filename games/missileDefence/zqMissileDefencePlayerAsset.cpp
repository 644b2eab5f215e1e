#include "zqMissileDefencePlayerAsset.h"

#include "zqMaths.h"

static constexpr int BurningSteps = 20;

std::vector<zqVec2> zqMissileDefencePlayerAsset::cityOutline() const
{
    const float height = 0.08f + 0.035f * float(lives);
    return {{x - 0.28f, Ground}, {x - 0.28f, Ground + height}, {x - 0.1f, Ground + height},
        {x - 0.1f, Ground + 0.25f * height}, {x + 0.1f, Ground + 0.25f * height}, {x + 0.1f, Ground + 0.75f * height},
        {x + 0.28f, Ground + 0.75f * height}, {x + 0.28f, Ground}};
}

bool zqMissileDefencePlayerAsset::holds(const zqVec2& place) const
{
    if (!isStanding())
        return false;
    if (type == City)
        return zqMaths::isPointInPolygon(cityOutline(), place);
    return std::abs(place.x - x) < 0.08f && place.y >= Ground && place.y < Ground + 0.15f;
}

void zqMissileDefencePlayerAsset::hit()
{
    if (type == City && lives > 0) {
        --lives;
        return;
    }
    state = Destroyed;
    burningSteps = BurningSteps;
}

void zqMissileDefencePlayerAsset::step()
{
    if (state == Destroyed && --burningSteps <= 0)
        state = Dead;
}
