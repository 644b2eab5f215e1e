#include "FilterSector.h"

#include "zqFilterMath.h"
#include "zqMaths.h"

#include <algorithm>
#include <cmath>

static constexpr float Lime = 0.25f;
static constexpr float Violet = 0.75f;

FilterSector::FilterSector()
    : FilterTwoHues(Lime, Violet)
{
}

void FilterSector::onMusic(const zqMusic& music)
{
    const auto width = [](float spin) {
        return 0.166f + 0.33f * spin;
    };
    m_sectors[0] = {music.reactor2.spinPhase, width(music.reactor3.spin)};
    m_sectors[1] = {music.reactor4.spinPhase, width(music.reactor1.spin)};
}

bool FilterSector::isVisible(float x, float y) const
{
    const float turns = std::atan2(y, x) / zqMaths::TwoPi;
    const auto holds = [turns](const Sector& sector) {
        return zqFilterMath::thereAndBack(2 * zqFilterMath::cycle01(turns - sector.middle)) < sector.width;
    };
    return std::any_of(m_sectors.begin(), m_sectors.end(), holds);
}
