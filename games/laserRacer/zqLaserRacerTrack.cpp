#include "zqLaserRacerTrack.h"

#include "zqDirections.h"
#include "zqMaths.h"
#include "zqRandomGenerator.h"
#include "zqSpline.h"

#include <algorithm>
#include <array>

static constexpr float Reach = 11.25f; ///< of the first points from the middle, across and up
static constexpr int MostTries = 300;
static constexpr int SamplesPerPlace = 4;

// Two stretches of road keep apart, and no bend is so sharp that its inner wall comes near the middle of the road.
static constexpr float ClearInBend = 0.25f;
static constexpr int BendPlaces = 45; ///< within them the road is one bend, not two stretches

static constexpr int StartPlaces = 30; ///< before and behind the start, which are as straight as can be

static constexpr float NearestScenery = 0.75f; ///< from the middle of the road
static constexpr float FarthestScenery = 1.5f;

namespace {
/// How a course is drawn up. Lengths are world units.
struct Plan
{
    float below; ///< difficulty
    int points;
    int passes;
    float apart; ///< that far two bends are pushed from each other in a pass
    float longSide; ///< sides from here on get a bend in the middle
    float leastBend;
    float mostBend;
};
} // namespace

static const Plan& planFor(float difficulty)
{
    static constexpr std::array<Plan, 5> plans{{
        {0.2f, 20, 10, 1.5f, 6.71f, 0, 0.75f},
        {0.4f, 20, 10, 2.25f, 8.22f, 0, 1.5f},
        {0.6f, 24, 12, 3, 9, 0, 2.25f},
        {0.8f, 24, 14, 3.3f, 9.49f, 0.75f, 2.25f},
        {2, 24, 16, 3.75f, 10.61f, 1.5f, 3},
    }};
    return *std::find_if(plans.begin(), plans.end() - 1, [&](const Plan& plan) { return difficulty < plan.below; });
}

/// The outermost of some random points, clockwise.
static std::vector<zqVec2> randomHull(int count)
{
    std::vector<zqVec2> points(static_cast<size_t>(count));
    for (zqVec2& point : points)
        point = {randRange(-Reach, Reach), randRange(-Reach, Reach)};
    std::sort(points.begin(), points.end(), [](auto& a, auto& b) { return a.x < b.x; });
    std::vector<zqVec2> hull;
    const auto addHalf = [&hull](auto first, auto last) {
        const size_t start = hull.size();
        for (; first != last; ++first) {
            while (hull.size() >= start + 2 && cross(hull.back() - *(hull.end() - 2), *first - hull.back()) >= 0)
                hull.pop_back();
            hull.push_back(*first);
        }
        hull.pop_back(); // begins the other half
    };
    addHalf(points.begin(), points.end());
    addHalf(points.rbegin(), points.rend());
    return hull;
}

/// Pushes neighbours apart, so that no bend is too tight.
static void easeCurvature(std::vector<zqVec2>& points, float apart)
{
    for (size_t i = 0; i < points.size(); ++i) {
        zqVec2& previous = points[(i + points.size() - 1) % points.size()];
        const zqVec2 way = points[i] - previous;
        if (way.magnitude() >= apart)
            continue;
        points[i] += way.normalize() * apart;
        previous -= way.normalize() * apart;
    }
}

/// Long sides get a bend in the middle, to either side.
static std::vector<zqVec2> perturb(const std::vector<zqVec2>& points, const Plan& plan)
{
    std::vector<zqVec2> bends;
    for (size_t i = 0; i < points.size(); ++i) {
        const zqVec2& from = points[i];
        const zqVec2 way = points[(i + 1) % points.size()] - from;
        bends.push_back(from);
        if (way.magnitude() >= plan.longSide)
            bends.push_back(from + way / 2
                + leftOf(way.normalize()) * (randRange(plan.leastBend, plan.mostBend) * zqMaths::rndSign()));
    }
    return bends;
}

zqLaserRacerTrack::zqLaserRacerTrack(float difficulty)
{
    const Plan& plan = planFor(difficulty);
    for (int i = 0; m_middle.empty(); ++i) {
        std::vector<zqVec2> bends = randomHull(plan.points);
        for (int pass = 0; pass < plan.passes; ++pass)
            easeCurvature(bends, plan.apart);
        if (i >= MostTries) // a plain ring always fits
            bends = {{-Reach, 0}, {0, Reach}, {Reach, 0}, {0, -Reach}};
        else
            bends = perturb(bends, plan);
        if (!layRoad(bends))
            m_middle.clear();
    }
    placeScenery();
}

/// Cuts the curve through these bends into equal pieces; false when the road gets in its own way.
bool zqLaserRacerTrack::layRoad(const std::vector<zqVec2>& bends)
{
    constexpr int Samples = Places * SamplesPerPlace;
    std::vector<zqVec2> curve;
    std::vector<float> way{0}; // up to each sample
    zqVec2 centre;
    for (int i = 0; i <= Samples; ++i) {
        curve.push_back(zqTavrin::pointOnRing(bends, float(i) / Samples));
        if (i > 0)
            way.push_back(way.back() + curve[size_t(i)].distance(curve[size_t(i) - 1]));
        centre += curve.back() / (Samples + 1);
    }
    m_length = way.back();
    size_t sample = 0;
    for (int place = 0; place < Places; ++place) {
        const float target = m_length * float(place) / Places;
        while (way[sample + 1] <= target)
            ++sample;
        const float part = (target - way[sample]) / (way[sample + 1] - way[sample]);
        m_middle.push_back(curve[sample] + (curve[sample + 1] - curve[sample]) * part - centre);
    }
    startOnStraight();
    return layEdge(1, m_leftEdge) && layEdge(-1, m_rightEdge);
}

void zqLaserRacerTrack::startOnStraight()
{
    int best = 0;
    float longest = 0;
    for (int place = 0; place < Places; ++place) {
        const float length = pos(place - StartPlaces).distance(pos(place + StartPlaces));
        if (length > longest) {
            longest = length;
            best = place;
        }
    }
    std::rotate(m_middle.begin(), m_middle.begin() + best, m_middle.end());
}

/// In a sharp bend the inner edge would run in a loop: what lies on the road is left out.
bool zqLaserRacerTrack::layEdge(float side, std::vector<EdgePoint>& edge) const
{
    constexpr float Tolerance = 0.01f;
    edge.clear();
    for (int place = 0; place < Places; ++place) {
        const zqVec2 point = pos(place) + leftOf(direction(place)) * (side * HalfWidth);
        bool isOnRoad = false;
        for (int other = 0; other < Places; ++other) {
            const zqVec2 way = m_middle[size_t(other)] - point;
            const float squared = way.x * way.x + way.y * way.y;
            if (squared >= (HalfWidth - Tolerance) * (HalfWidth - Tolerance))
                continue;
            const int apart = std::abs(other - place);
            if (squared < ClearInBend * ClearInBend || std::min(apart, Places - apart) > BendPlaces)
                return false;
            isOnRoad = true;
        }
        if (!isOnRoad)
            edge.push_back({point, place});
    }
    return true;
}

void zqLaserRacerTrack::placeScenery()
{
    // Grass comes most often.
    static constexpr std::array<const char*, 10> pictures{
        "grass", "grass", "grass", "grass", "tree", "cactus", "mountain", "rock", "rock", "rock"};
    for (int place = 0; place < Places; place += zqRandomGenerator::instance()->generate(10, 40)) {
        const zqVec2 aside
            = leftOf(direction(place)) * (randRange(NearestScenery, FarthestScenery) * zqMaths::rndSign());
        const zqVec2 position = pos(place) + aside;
        // Inside a bend, another part of the road may lie there.
        if (std::all_of(m_middle.begin(), m_middle.end(),
                [&](const zqVec2& road) { return road.distance(position) > NearestScenery - 0.02f; }))
            m_scenery.push_back({position, pick(pictures)});
    }
}

static size_t onRound(int place)
{
    return size_t((place % zqLaserRacerTrack::Places + zqLaserRacerTrack::Places) % zqLaserRacerTrack::Places);
}

const zqVec2& zqLaserRacerTrack::pos(int place) const
{
    return m_middle[onRound(place)];
}

zqVec2 zqLaserRacerTrack::pos(float place) const
{
    const int first = int(std::floor(place));
    return pos(first) + (pos(first + 1) - pos(first)) * (place - float(first));
}

zqVec2 zqLaserRacerTrack::direction(int place) const
{
    return (pos(place + 1) - pos(place - 1)).normalize();
}

int zqLaserRacerTrack::nearestPlace(const zqVec2& position, int last) const
{
    constexpr int Reach = 20; // more than anybody drives in a step
    int nearest = last;
    for (int place = last - Reach; place <= last + Reach; ++place)
        if (pos(place).distance(position) < pos(nearest).distance(position))
            nearest = place;
    return nearest;
}
