#include "zqLaserDirectDrawUtil.h"

#include "zqFrameBuffer.h"

#include <cmath>

namespace {

constexpr float Turn = 2 * float(M_PI);
constexpr float Gap = Turn / 10; ///< of a rotating ring, there are two
constexpr int RetraceSteps = 20;
constexpr int BeamSamples = 600;
constexpr int DotSamples = 60;

void push(zqFrameBuffer* buffer, const CCPoint& p, unsigned color, int count = 1)
{
    constexpr float Channel = 1.0f / 255;
    const zqVertex sample(
        p.x, p.y, (color >> 16 & 0xFF) * Channel, (color >> 8 & 0xFF) * Channel, (color & 0xFF) * Channel);
    for (int i = 0; i < count; ++i)
        buffer->push(sample);
}

CCPoint onCircle(const CCPoint& centre, float radius, float angle)
{
    return {centre.x + radius * std::cos(angle), centre.y + radius * std::sin(angle)};
}

bool isInside(const CCPoint& p)
{
    return std::fabs(p.x) <= 1 && std::fabs(p.y) <= 1;
}

} // namespace

CCPoint zqLaserDirectDrawUtil::makePointWithRotation(const CCPoint& p, const CCPoint& centre, float angle)
{
    const CCPoint d = ccpSub(p, centre);
    const float cosine = std::cos(angle);
    const float sine = std::sin(angle);
    return {centre.x + cosine * d.x - sine * d.y, centre.y + sine * d.x + cosine * d.y};
}

void zqLaserDirectDrawUtil::drawP1toP2withDwells(
    const CCPoint& p1, const CCPoint& p2, int dwell, unsigned color, zqFrameBuffer* buffer, int steps)
{
    push(buffer, p1, color, dwell);
    for (int i = 1; i <= steps; ++i)
        push(buffer, ccpAdd(p1, ccpMult(ccpSub(p2, p1), float(i) / float(steps))), color);
    push(buffer, p2, color, dwell);
}

void zqLaserDirectDrawUtil::drawRetraceLine(const CCPoint& p1, const CCPoint& p2, zqFrameBuffer* buffer, int dwell)
{
    drawP1toP2withDwells(p1, p2, dwell, 0, buffer, RetraceSteps);
}

CCPoint zqLaserDirectDrawUtil::drawBeamFire(const CCPoint& p, zqFrameBuffer* buffer)
{
    push(buffer, p, 0xFFFFFF, BeamSamples);
    return p;
}

CCPoint zqLaserDirectDrawUtil::drawDotCrosshair(const CCPoint& p, zqFrameBuffer* buffer)
{
    push(buffer, p, 0x008000, DotSamples);
    return p;
}

CCPoint zqLaserDirectDrawUtil::drawLockMark(const CCPoint& last, const CCPoint& p, zqFrameBuffer* buffer)
{
    const CCPoint first = {p.x, p.y - 0.04f};
    drawRetraceLine(last, first, buffer, RetraceDwell);
    for (int i = 0; i < 3; ++i)
        drawP1toP2withDwells(makePointWithRotation(first, p, i * Turn / 3),
            makePointWithRotation(first, p, (i + 1) * Turn / 3), 5, 0xFF0000, buffer, 3);
    return first;
}

CCPoint zqLaserDirectDrawUtil::drawMarkFanWithRespectToPointAndRotation(
    const CCPoint& last, const CCPoint& p, zqFrameBuffer* buffer, float angle)
{
    struct Corner
    {
        float x, y; ///< from the point
        int steps; ///< to the next corner
    };
    static constexpr Corner Fan[]
        = {{0, -0.06f, 3}, {0.02f, -0.04f, 20}, {0.12f, -0.18f, 20}, {-0.12f, -0.18f, 20}, {-0.02f, -0.04f, 3}};
    const auto place = [&](const Corner& corner) {
        return makePointWithRotation({p.x + corner.x, p.y + corner.y}, p, angle);
    };
    const CCPoint first = place(Fan[0]);
    drawRetraceLine(last, first, buffer, RetraceDwell);
    CCPoint from = first;
    for (size_t i = 0; i < std::size(Fan); ++i) {
        const CCPoint to = place(Fan[(i + 1) % std::size(Fan)]);
        drawP1toP2withDwells(from, to, 5, 0x0000FF, buffer, Fan[i].steps);
        from = to;
    }
    return first;
}

CCPoint zqLaserDirectDrawUtil::drawCircleAtPoint(
    const CCPoint& last, const CCPoint& centre, float radius, unsigned color, zqFrameBuffer* buffer, int count)
{
    const CCPoint start = onCircle(centre, radius, 0);
    drawRetraceLine(last, start, buffer, RetraceDwell);
    for (int i = 0; i < count; ++i)
        push(buffer, onCircle(centre, radius, Turn * float(i) / float(count)), color);
    push(buffer, start, color, 10);
    return start;
}

CCPoint zqLaserDirectDrawUtil::drawCircleRotatingAtPoint(const CCPoint& last, const CCPoint& centre, float radius,
    unsigned color, zqFrameBuffer* buffer, float rotation, int count)
{
    CCPoint end = onCircle(centre, radius, rotation);
    drawRetraceLine(last, end, buffer, RetraceDwell);
    for (int i = 0; i < count; ++i) {
        const float angle = Turn * float(i) / float(count);
        end = onCircle(centre, radius, angle + rotation);
        const bool isGap = std::fmod(angle, Turn / 2) < Gap;
        // The beam goes on through the gaps: the ring stays round, and a frame short.
        push(buffer, end, isGap || !isInside(end) ? 0 : color);
    }
    return end;
}
