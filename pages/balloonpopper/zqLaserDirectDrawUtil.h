#pragma once

#include "CCPoint.h"

class zqFrameBuffer;

/// Figures straight into the output: every point is one sample (1 / 30000 s), in the order in which it is drawn.
/// Colours are 0xRRGGBB, 0 is dark; angles are in radians. What returns a point tells where the beam ends.
namespace zqLaserDirectDrawUtil {

static constexpr int RetraceDwell = 5; ///< points at either end of a dark way

/// The point turned about a centre.
CCPoint makePointWithRotation(const CCPoint& p, const CCPoint& centre, float angle);

/// Holds the beam at p1, leads it to p2 in that many steps, and holds it there.
void drawP1toP2withDwells(
    const CCPoint& p1, const CCPoint& p2, int dwell, unsigned color, zqFrameBuffer* buffer, int steps);
/// A dark way.
void drawRetraceLine(const CCPoint& p1, const CCPoint& p2, zqFrameBuffer* buffer, int dwell);

/// The full beam on one spot, for 20 ms.
CCPoint drawBeamFire(const CCPoint& p, zqFrameBuffer* buffer);
CCPoint drawDotCrosshair(const CCPoint& p, zqFrameBuffer* buffer);

/// @name Figures that begin with the dark way from where the beam is
/// A red triangle.
CCPoint drawLockMark(const CCPoint& last, const CCPoint& p, zqFrameBuffer* buffer);
/// A blue fan that points at p from below, turned by the angle.
CCPoint drawMarkFanWithRespectToPointAndRotation(
    const CCPoint& last, const CCPoint& p, zqFrameBuffer* buffer, float angle);
CCPoint drawCircleAtPoint(
    const CCPoint& last, const CCPoint& centre, float radius, unsigned color, zqFrameBuffer* buffer, int count);
/// With two gaps, which turn with the rotation. What leaves the projection is dark.
CCPoint drawCircleRotatingAtPoint(const CCPoint& last, const CCPoint& centre, float radius, unsigned color,
    zqFrameBuffer* buffer, float rotation, int count);

} // namespace zqLaserDirectDrawUtil
