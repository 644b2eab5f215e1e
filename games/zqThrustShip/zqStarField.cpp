#include "zqStarField.h"

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRendererOpenlase.h"
#include "zqStreak.h"

static constexpr float Radius = 0.005f;

static float nearest(float place, float viewer, float period)
{
    return period > 0 ? place - period * std::round((place - viewer) / period) : place;
}

zqVec2 nearestPlace(const zqVec2& place, const zqVec2& viewer, const zqVec2& worldSize)
{
    return {nearest(place.x, viewer.x, worldSize.x), nearest(place.y, viewer.y, worldSize.y)};
}

static std::vector<zqVec2> scatter(int count, const zqRect& area)
{
    std::vector<zqVec2> places;
    places.reserve(size_t(count));
    for (int i = 0; i < count; ++i)
        places.emplace_back(randRange(area.left(), area.right()), randRange(area.bottom(), area.top()));
    return places;
}

zqStarField::zqStarField(std::vector<zqVec2> places)
    : m_places(std::move(places))
{
    std::sort(m_places.begin(), m_places.end(), [](const zqVec2& a, const zqVec2& b) { return a.x < b.x; });
}

zqStarField::zqStarField(int count, const zqRect& area)
    : zqStarField(scatter(count, area))
{
}

void zqStarField::draw(zqRendererOpenlase* renderer, const zqVec2& camera, const zqVec2& worldSize) const
{
    draw(renderer, camera, worldSize, camera);
}

/// They twinkle: each frame turns them another way.
void zqStarField::draw(
    zqRendererOpenlase* renderer, const zqVec2& camera, const zqVec2& worldSize, const zqVec2& worldMiddle) const
{
    renderer->begin(OL_POINTS);
    for (const zqVec2& place : m_places) {
        const zqVec2 seen = nearestPlace(place, worldMiddle, worldSize);
        const zqVec2 ray = polar(randRange(0, zqMaths::TwoPi), Radius);
        if (std::max(std::abs(seen.x - camera.x), std::abs(seen.y - camera.y)) >= 1)
            continue;
        addStreak(renderer, seen - ray, seen + ray, randRange(0, 1) < 0.5f ? 0xCCCCCC : 0xFFFFFF);
    }
    renderer->end();
}
