#include "zqMaths.h"

#include "zqClamp.h"
#include "zqRandomGenerator.h"

#include <algorithm>
#include <cmath>
#include <limits>

/// The line through two points, read at x; `y0` when the points share their x.
template <typename T> static T onLine(T x, T x0, T x1, T y0, T y1)
{
    return std::abs(x1 - x0) < std::numeric_limits<float>::epsilon() ? y0 : (x - x0) * (y1 - y0) / (x1 - x0) + y0;
}

double zqMaths::adjustToRange(
    double value, double inMin, double inMid, double inMax, double outMin, double outMid, double outMax)
{
    return value >= inMid ? onLine(value, inMid, inMax, outMid, outMax) : onLine(value, inMin, inMid, outMin, outMid);
}

float zqMaths::map(float value, float fromMin, float fromMax, float toMin, float toMax, bool clamp)
{
    const float result = onLine(value, fromMin, fromMax, toMin, toMax);
    return clamp ? clampf(result, toMin, toMax) : result;
}

bool zqMaths::isValueNearFrom(float a, float b, float percent)
{
    if (std::fabs(a) < 0.001f)
        return std::fabs(b) < percent * 0.001f;
    return std::fabs(a - b) * 100 / std::fabs(a) < percent;
}

float zqMaths::normExp(float x, float power)
{
    return std::pow(std::expm1(x) / 1.7182817f, power);
}

float zqMaths::normLog(float x, float power)
{
    return std::pow(std::log2(x + 1), power);
}

float zqMaths::periodIntervalKeeper(float x, float min, float max)
{
    const float period = max - min;
    if (x >= min && x <= max)
        return x;
    if (!(period > 0) || !std::isfinite(x))
        return min;
    const float inside
        = x > max ? x - std::ceil((x - max) / period) * period : x + std::ceil((min - x) / period) * period;
    return clampf(inside, min, max); // rounding may end just outside
}

float zqMaths::rndSign()
{
    return zqRandomGenerator::instance()->generate(0, 1) ? 1 : -1;
}

float zqMaths::rndFloatBetween(float a, float b)
{
    return clampf(a + (b - a) * zqRandomGenerator::instance()->rand01(), a, b);
}

float zqMaths::rndFloatBetweenWithInterval(float min, float max, float from, float lowPercent, float highPercent)
{
    constexpr float AtBound = 0.005f;
    const float step = (max - min) * rndFloatBetween(lowPercent, highPercent) / 100;
    float direction = rndSign();
    if (std::fabs(from - min) < AtBound)
        direction = 1;
    else if (std::fabs(from - max) < AtBound)
        direction = -1;
    return clampf(from + direction * step, min, max);
}

float randRange(float a, float b)
{
    return zqMaths::rndFloatBetween(a, b);
}

float angleIncrement(float& angle, float step)
{
    angle += step;
    if (angle >= zqMaths::TwoPi)
        angle -= zqMaths::TwoPi;
    if (angle <= 0)
        angle += zqMaths::TwoPi;
    return angle;
}

float zqMaths::hypothenuse(float a, float b)
{
    return std::sqrt(a * a + b * b);
}

zqVec2 zqMaths::laserToUnitedCoords(const zqVec2& p)
{
    return {(p.x + 1) * 0.5f, (p.y + 1) * 0.5f};
}

zqVec2 zqMaths::unitedToLaserCoords(const zqVec2& p)
{
    return {2 * p.x - 1, 2 * p.y - 1};
}

zqRect zqMaths::laserToUnitedCoords(const zqRect& r)
{
    return zqRect::fromCorners(
        laserToUnitedCoords(zqVec2(r.left(), r.bottom())), laserToUnitedCoords(zqVec2(r.right(), r.top())));
}

zqRect zqMaths::unitedToLaserCoords(const zqRect& r)
{
    return zqRect::fromCorners(
        unitedToLaserCoords(zqVec2(r.left(), r.bottom())), unitedToLaserCoords(zqVec2(r.right(), r.top())));
}

bool zqMaths::isValidLaserPoint(const zqVec2& p)
{
    constexpr float Border = 1.05f;
    return std::fabs(p.x) <= Border && std::fabs(p.y) <= Border;
}

/// Counts the edges that a ray from the point towards +x crosses.
template <typename Points> static bool isInside(const Points& polygon, const zqVec2& p)
{
    if (polygon.size() == 0)
        return false;
    bool inside = false;
    zqVec2 a = polygon[polygon.size() - 1];
    for (const zqVec2& b : polygon) {
        if ((a.y > p.y) != (b.y > p.y) && p.x < (a.x - b.x) * (p.y - b.y) / (a.y - b.y) + b.x)
            inside = !inside;
        a = b;
    }
    return inside;
}

bool zqMaths::isPointInPolygon(const std::vector<zqVec2>& polygon, const zqVec2& p)
{
    return isInside(polygon, p);
}
bool zqMaths::isPointInPolygon(const QList<zqVec2>& polygon, const zqVec2& p)
{
    return isInside(polygon, p);
}
