#include "FilterSquares.h"

#include "zqFilterMath.h"

#include <algorithm>
#include <cmath>

static constexpr float Red = 0;
static constexpr float Cyan = 0.5f;

FilterSquares::FilterSquares()
    : FilterTwoHues(Red, Cyan)
{
}

void FilterSquares::onMusic(const zqMusic& music)
{
    // A rounded square: the board rests at each side of its way.
    const float turns = music.reactor2.spinPhase + 0.125f;
    m_x = 0.5f * std::clamp(2 * zqFilterMath::cosine(turns), -1.0f, 1.0f);
    m_y = 0.5f * std::clamp(2 * zqFilterMath::cosine(turns - 0.25f), -1.0f, 1.0f);
}

bool FilterSquares::isVisible(float x, float y) const
{
    return std::fmod(std::floor(x + m_x) + std::floor(y + m_y), 2.0f) == 0;
}
