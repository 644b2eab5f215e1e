#include "zqSafeOutput.h"

#include "zqDeadzoneFilter.h"
#include "zqRendererOpenlase.h"

#include <algorithm>
#include <cmath>

static float distance(const zqVertex& a, const zqVertex& b)
{
    const float x = a.x() - b.x();
    const float y = a.y() - b.y();
    return std::sqrt(x * x + y * y);
}

void zqSafeOutput::process(
    zqVertexFrame& frame, int frameModes, int colorOffset, const zqDeadzoneFilter* zones, bool isTtl)
{
    if (frame.empty())
        return;
    // Lagging mirrors show the light where it was before the shift, quick ones where it is after it: both must be safe.
    const auto guardWays = [&](zqVertex& last) {
        if (zones)
            zones->guardWays(frame, last, isTtl);
        last = frame.back();
    };

    if (!(frameModes & zqRendererOpenlase::SkipSpeedLimit))
        limitSpeed(frame, m_last);
    if (!(frameModes & zqRendererOpenlase::SkipStillDimming))
        dimStillBeam(frame);
    guardWays(m_last);
    shiftColors(frame, std::clamp(colorOffset, -MaxColorOffset, MaxColorOffset));
    guardWays(m_lastShifted);
    if (isTtl)
        cutIntoDashes(frame);
}

/// Lets the beam run after a point that is too far away, dark until it arrives.
void zqSafeOutput::limitSpeed(zqVertexFrame& frame, zqVertex last)
{
    for (zqVertex& point : frame) {
        const float way = distance(point, last);
        if (way > MaxStep) {
            const float part = MaxStep / way;
            point = {last.x() + (point.x() - last.x()) * part, last.y() + (point.y() - last.y()) * part};
        }
        last = point;
    }
}

/// Adds up the light on the spot that the beam draws along with it. Only a move takes light away, not darkness: a beam
/// that blinks in one place stands still as well.
void zqSafeOutput::dimStillBeam(zqVertexFrame& frame)
{
    for (zqVertex& point : frame) {
        const float away = distance(point, m_spot);
        if (const float beyond = away - SpotSize / 2; beyond > 0) {
            const float part = beyond / away;
            m_spot = {m_spot.x() + (point.x() - m_spot.x()) * part, m_spot.y() + (point.y() - m_spot.y()) * part};
            m_spotLight *= std::max(1 - beyond / SpotSize, 0.0f);
        }
        if (point.isBlank())
            continue;
        m_spotLight = std::min(m_spotLight + 1, StillPoints + FadePoints);
        if (m_spotLight > StillPoints) {
            const float faded = (m_spotLight - StillPoints) / FadePoints;
            // What is that dim already, as in a knot, isn't dimmed again.
            const float brightness = std::max({point.r(), point.g(), point.b()});
            const float part = std::min((1 - (1 - StillBrightness) * faded) / brightness, 1.0f);
            point = {point.x(), point.y(), point.r() * part, point.g() * part, point.b() * part};
        }
    }
}

void zqSafeOutput::shiftColors(zqVertexFrame& frame, int offset)
{
    const size_t size = m_history.size();
    for (zqVertex& point : frame) {
        m_historyIndex = (m_historyIndex + 1) % size;
        m_history[m_historyIndex] = point;
        const zqVertex& earlier = m_history[(m_historyIndex + size - size_t(std::abs(offset))) % size];
        const zqVertex& place = offset < 0 ? earlier : point;
        const zqVertex& light = offset < 0 ? point : earlier;
        point = {place.x(), place.y(), light.r(), light.g(), light.b()};
    }
}

/// Less light is light for less of the time: of dimmed points, that share is lit.
void zqSafeOutput::cutIntoDashes(zqVertexFrame& frame)
{
    for (zqVertex& point : frame) {
        const float light = std::max({point.r(), point.g(), point.b()});
        if (light <= 0)
            continue;
        bool isLit = light >= 1;
        if (!isLit) {
            m_dashLight += light;
            m_isInDash = m_dashLight >= (m_isInDash ? 1 : DashPoints);
            isLit = m_isInDash;
            m_dashLight -= isLit;
        }
        for (float* channel : {&point.r(), &point.g(), &point.b()})
            *channel = isLit && *channel > 0;
    }
}
