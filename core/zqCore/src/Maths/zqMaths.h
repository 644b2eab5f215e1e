#pragma once

#include "CCPoint.h"
#include "zqRect.h"
#include "zqVec2.h"
#include "zqVec3.h"

#include <QList>
#include <vector>

class zqBezierPath;

/// Maths that content and settings share: maps between ranges, periods, random steps, coordinates.
class zqMaths
{
public:
    static constexpr float Pi = 3.14159265f;
    static constexpr float TwoPi = 6.28318531f;

    /// Piecewise-linear map through (inMin, outMin), (inMid, outMid) and (inMax, outMax), not clamped.
    static double adjustToRange(
        double value, double inMin, double inMid, double inMax, double outMin, double outMid, double outMax);
    /// Linear map from one range to another; an empty first range gives toMin.
    static float map(float value, float fromMin, float fromMax, float toMin, float toMax, bool clamp);
    /// Whether b lies within a percentage of a.
    static bool isValueNearFrom(float a, float b, float percent);

    /// ((e^x - 1) / (e - 1))^power: 0..1 onto 0..1 with a slow start.
    static float normExp(float x, float power);
    /// log2(x + 1)^power: 0..1 onto 0..1 with a fast start.
    static float normLog(float x, float power);
    /// x moved into [min, max] by whole periods; an empty range gives min.
    static float periodIntervalKeeper(float x, float min, float max);

    static float rndSign();
    static float rndFloatBetween(float a, float b);
    /// A random step away from `from`, between two percentages of the range, kept inside it.
    static float rndFloatBetweenWithInterval(float min, float max, float from, float lowPercent, float highPercent);

    static float hypothenuse(float a, float b);

    /// Laser coordinates run from -1 to 1, united ones from 0 to 1.
    static zqVec2 laserToUnitedCoords(const zqVec2& p);
    static zqRect laserToUnitedCoords(const zqRect& r);
    static zqVec2 unitedToLaserCoords(const zqVec2& p);
    static zqRect unitedToLaserCoords(const zqRect& r);
    /// Whether both coordinates lie within -1.05..1.05.
    static bool isValidLaserPoint(const zqVec2& p);

    /// Even-odd test; an empty polygon holds nothing.
    static bool isPointInPolygon(const std::vector<zqVec2>& polygon, const zqVec2& p);
    static bool isPointInPolygon(const QList<zqVec2>& polygon, const zqVec2& p);

    static void scaleSvgBezierCurves(std::vector<zqBezierPath>& paths, float factor);
    /// One polyline per path; each curve gives length x density points, at least 4.
    static std::vector<std::vector<zqVec2>> svgBezierToPointLists(
        const std::vector<zqBezierPath>& paths, float density);
};

/// A random float in [a, b].
float randRange(float a, float b);
